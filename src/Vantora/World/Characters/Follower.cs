using Vantora.Client;

namespace Vantora.World.Characters;

/// <summary>
/// The player's pet or companion, as its keeper knows it. The figure that walks beside him on the map is another character.
/// </summary>
internal sealed class Follower(GameClient client) : Char(client)
{
    /// <summary>The player has one.</summary>
    public bool IsThere { get; set; }

    /// <summary>The player has asked to see it, not one of his helpers.</summary>
    public bool IsAwaited { get; set; }

    /// <summary>What it was last told to do.</summary>
    public int Behaviour { get; set; }
}
