using Vantora.Client;

namespace Vantora.Automation.Actions;

/// <summary>An action that does something once.</summary>
internal sealed record Deed(ActionId Id, string Name, string Hint, Action<GameClient> Do) : GameAction(Id, Hint)
{
    public override string Caption(GameClient client) => Name;

    public override void Perform(GameClient client) => Do(client);
}
