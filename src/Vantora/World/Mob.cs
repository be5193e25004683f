using Vantora.Core;

namespace Vantora.World;

/// <summary>A monster on the map.</summary>
internal class Mob(GameClient client) : IWorldObject
{
    protected GameClient Client { get; } = client;

    public int X { get; set; }
    public int Y { get; set; }
    public int Width { get; set; }
    public int Height { get; set; }
}
