namespace Vantora.World;

/// <summary>What must wait while the player passes from one map to another.</summary>
internal sealed class WorldLocks
{
    /// <summary>The server has been asked for another map: no second request, and no moves until it is there.</summary>
    public bool MapChangeRequested { get; set; }

    /// <summary>The player's keys and taps don't reach the world.</summary>
    public bool InputLocked { get; set; }
}
