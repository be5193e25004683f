using Vantora.Core;

namespace Vantora.World;

/// <summary>The ground of the current map: its tiles, what they do, and its exits.</summary>
internal sealed class TileMap(GameClient client)
{
    private readonly GameClient _client = client;

    public int MapId { get; set; }
}
