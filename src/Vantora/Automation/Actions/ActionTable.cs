using Vantora.Client;

namespace Vantora.Automation.Actions;

/// <summary>All actions by their number.</summary>
internal static class ActionTable
{
    /// <summary>Whoever builds a new subject adds its list. Menus, keys, chat commands and the panel then offer what they name of it.</summary>
    private static readonly GameAction[][] Subjects =
    [
        MenuActions.All,
        BeanActions.All,
        ItemActions.All,
        HelperActions.All,
        SkillActions.All,
        PeopleActions.All,
        TravelActions.All,
        FightActions.All,
        BossActions.All,
        KeyActions.All,
        ProgramActions.All,
        DisplayActions.All,
        ButtonActions.All,
        MusicActions.All,
    ];

    private static readonly Dictionary<ActionId, GameAction> ById = Subjects.SelectMany(static subject => subject).ToDictionary(static action => action.Id);

    /// <summary>The action if it exists and this client can offer it now.</summary>
    public static GameAction? Find(ActionId id, GameClient client) =>
        ById.TryGetValue(id, out var action) && IsOffered(action, client) ? action : null;

    private static bool IsOffered(GameAction action, GameClient client) =>
        (!action.IsForProgram || client.Profile.SetsUpProgram)
        && action.IsOffered?.Invoke(client) != false
        && (action is not MenuPage menu || HasEntries(menu, client));

    /// <summary>The menu's button asks in each frame, so there is no closure.</summary>
    private static bool HasEntries(MenuPage menu, GameClient client)
    {
        foreach (var entry in menu.Entries)
        {
            if (Find(entry, client) is not null)
                return true;
        }

        return false;
    }
}
