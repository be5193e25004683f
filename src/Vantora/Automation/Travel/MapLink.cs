namespace Vantora.Automation.Travel;

/// <summary>How a way from one map to the next is taken.</summary>
internal enum LinkKind
{
    /// <summary>Through the exit that bears the next map's name.</summary>
    Exit,

    /// <summary>A villager takes the player there, once he has chosen the right entries of his menus.</summary>
    Npc,

    /// <summary>One of the destinations that a capsule offers.</summary>
    Capsule,
}

/// <summary>One way to another map.</summary>
/// <param name="To">The map that it leads to.</param>
/// <param name="Kind">How it is taken.</param>
/// <param name="NpcId">Who knows the way; -1 for nobody.</param>
/// <param name="Choices">Numbers of the entries to choose, one menu after the other, or the place in the capsule's list.</param>
internal sealed record MapLink(int To, LinkKind Kind, int NpcId = -1, params int[] Choices);
