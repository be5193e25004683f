using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.World.Map;

namespace Vantora.World.Mobs;

/// <summary>The shadow on the ground below something that stands or flies.</summary>
internal sealed class GroundShadow(GameClient client, string picture)
{
    private const int MostTiles = 30;

    private readonly TextureImage? _picture = client.Images.Load(picture);
    private (int X, int Y)? _owner;
    private int _x, _y;
    private bool _isWhole;

    /// <summary>Looks for the ground below a place.</summary>
    public void Follow(int x, int y)
    {
        if (_owner == (x, y))
            return;
        _owner = (x, y);
        (_x, _y, _isWhole) = (x, y, false);
        var map = client.World.Map;
        for (int i = 0; i < MostTiles && _y < map.PixelHeight && !map.HasTileType(x, _y, TileType.Ground); i++)
            _y = TileMap.AlignToTile(_y + TileMap.TileSize);
    }

    public void Shift(int dx) => _x += dx;

    /// <summary>Lies in one piece where it is told, whatever is there.</summary>
    public void Put(int x, int y) => (_owner, _x, _y, _isWhole) = (null, x, y, true);

    /// <summary>It ends with the ground that it lies on.</summary>
    public void Paint(DrawContext g, int dy = 0)
    {
        var map = client.World.Map;
        if (_y >= map.PixelHeight || (uint)_x >= (uint)map.PixelWidth)
            return;
        var (left, width) = _isWhole || map.HasWideGround ? default : map.LevelGround(_x, _y);
        var clip = g.NarrowClip(new Box(left, _y - TileMap.TileSize, width, 2 * TileMap.TileSize));
        g.DrawImage(_picture, _x, _y + dy, Anchor.Center);
        g.RestoreClip(clip);
    }
}
