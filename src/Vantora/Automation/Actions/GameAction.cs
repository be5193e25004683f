using Vantora.Client;

namespace Vantora.Automation.Actions;

/// <summary>
/// Something that the player's automation can do, whatever leads to it: menus, keys, chat commands, lists and buttons only name
/// it. An action that nobody has built yet is simply missing, and so is everything that would lead to it.
/// </summary>
/// <param name="Id">Its number; stored buttons know it by that.</param>
/// <param name="Hint">Says what happens, in at most 40 letters.</param>
internal abstract record GameAction(ActionId Id, string Hint)
{
    /// <summary>Its picture in menus, if it has one.</summary>
    public string? Icon { get; init; }

    /// <summary>It holds for the whole program, and the first client offers it.</summary>
    public bool IsForProgram { get; init; }

    /// <summary>Whether it makes sense now; always, if nothing is said.</summary>
    public Func<GameClient, bool>? IsOffered { get; init; }

    public abstract string Caption(GameClient client);

    /// <summary>Whether it is on; null for what isn't on or off.</summary>
    public virtual bool? State(GameClient client) => null;

    public abstract void Perform(GameClient client);
}
