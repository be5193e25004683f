using Vantora.Client;

namespace Vantora.Automation.Actions;

/// <summary>An action that asks the player for a number or a text.</summary>
/// <param name="Id">Its number.</param>
/// <param name="Name">The caption; what is set at present takes the place of {0}.</param>
/// <param name="Hint">What the answer decides.</param>
/// <param name="Prompt">What is asked.</param>
internal sealed record Question(ActionId Id, string Name, string Hint, Prompt Prompt) : GameAction(Id, Hint)
{
    public override string Caption(GameClient client) => Present is null ? Name : Name.Replace("{0}", Present(client), StringComparison.Ordinal);

    public override void Perform(GameClient client) => Prompt.Ask(client);
}
