namespace Vantora.Player;

/// <summary>Whether the player has a pet or companion. What it is like stands in its character.</summary>
internal sealed class Follower
{
    public bool IsThere { get; set; }

    /// <summary>The player has asked to see it, not one of his helpers.</summary>
    public bool IsAwaited { get; set; }
}
