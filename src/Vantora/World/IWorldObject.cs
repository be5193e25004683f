namespace Vantora.World;

/// <summary>Anything on the map that can be targeted or tapped. Its place is the middle of its feet.</summary>
internal interface IWorldObject
{
    int X { get; }
    int Y { get; }
    int Width { get; }
    int Height { get; }
}
