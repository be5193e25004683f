using Vantora.Core;

namespace Vantora.World;

/// <summary>Somebody on the map: the player, other players, companions and villagers.</summary>
internal class Char(GameClient client) : IWorldObject
{
    protected GameClient Client { get; } = client;

    public int X { get; set; } = 24;
    public int Y { get; set; } = 24;
    public int Width { get; set; } = 22;
    public int Height { get; set; } = 32;
}
