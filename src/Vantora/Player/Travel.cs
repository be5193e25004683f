namespace Vantora.Player;

/// <summary>Where the player can go without walking.</summary>
internal sealed class Travel
{
    /// <summary>Maps that can be reached at once. The server knows them by their place in the list.</summary>
    public Destination[] Destinations { get; set; } = [];

    /// <summary>The next list of destinations is for one of the player's helpers: it isn't shown.</summary>
    public bool HidesNextList { get; set; }

    /// <summary>The map from which the player last rode to a destination; -1 for none.</summary>
    public int LeftMap { get; set; } = -1;

    /// <summary>Maps among which he chooses where the character shall go by itself.</summary>
    public IReadOnlyList<int> Region { get; set; } = [];

    /// <summary>The zones of this map.</summary>
    public Zone[] Zones { get; set; } = [];

    /// <summary>The player has asked to see the zones, not one of his helpers.</summary>
    public bool AreZonesAwaited { get; set; }
}

internal readonly record struct Destination(string Name, string Detail);

/// <param name="Number">-1 for one that isn't numbered.</param>
/// <param name="Crowd">0 empty, 1 busy, 2 full.</param>
internal sealed record Zone(int Number, int Crowd, int Players, int MostPlayers)
{
    /// <summary>The strongest players there, with their ranks; empty when the server doesn't tell.</summary>
    public RankedName[] Leaders { get; init; } = [];
}

internal readonly record struct RankedName(string Name, int Rank);
