using Vantora.Client;

namespace Vantora.Automation.Actions;

/// <summary>An action that offers others.</summary>
internal sealed record MenuPage(ActionId Id, string Name, string Hint, params ActionId[] Entries) : GameAction(Id, Hint)
{
    public override string Caption(GameClient client) => Name;

    public override void Perform(GameClient client) => client.Automation.OpenMenu(Entries);
}
