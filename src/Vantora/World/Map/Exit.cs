namespace Vantora.World.Map;

/// <summary>An exit of the map; all edges belong to it.</summary>
/// <param name="MinX">Left edge.</param>
/// <param name="MinY">Upper edge.</param>
/// <param name="MaxX">Right edge.</param>
/// <param name="MaxY">Lower edge.</param>
/// <param name="IsDoor">Standing in it isn't enough: the player has to want it.</param>
/// <param name="IsSpecialDoor">A door with a request of its own.</param>
internal sealed record Exit(int MinX, int MinY, int MaxX, int MaxY, bool IsDoor, bool IsSpecialDoor)
{
    /// <summary>Where it leads, as the server words it.</summary>
    public string Name { get; init; } = "";

    /// <summary>The name at the exit, which the player taps to go there.</summary>
    public MapLabel? Label { get; init; }

    public bool IsLabelShown => Label is null or { IsVisible: true };

    public bool Contains(int x, int y) => x >= MinX && x <= MaxX && y >= MinY && y <= MaxY;
}
