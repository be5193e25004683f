using Vantora.Core;
using Vantora.Data;

namespace Vantora.World;

/// <summary>Something that lies on the ground, falls there, or flies to whoever picked it up.</summary>
internal sealed class GroundItem(GameClient client) : IWorldObject
{
    private readonly GameClient _client = client;

    public ItemDefinition? Definition { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public int Width => 20;
    public int Height => 20;
}
