using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Effects;

/// <summary>A puff of dust behind a runner's foot.</summary>
internal sealed class Footprint(GameClient client, int x, int y, Transform transform, bool isRight) : IOverlay
{
    private const int LifeMs = 600;

    private readonly long _end = client.Clock.Now + LifeMs;

    public bool Update() => client.Clock.Now <= _end;

    public void Paint(DrawContext g)
    {
        if (!client.World.Camera.Sees(x, y, 30))
            return;
        var map = client.World.Map;
        int width = map.HasTileType(x + TileMap.TileSize / 2, y + 1, TileType.WallRight) ? TileMap.TileSize : map.LedgeWidth(x, y);
        var clip = g.NarrowClip(TileMap.AlignToTile(x), TileMap.AlignToTile(y - 30), width, 100);
        g.DrawImage(client.Images.Load(isRight ? "mainImage/move-1" : "mainImage/move-3"), x, y, Anchor.BottomCenter, transform);
        g.RestoreClip(clip);
    }
}
