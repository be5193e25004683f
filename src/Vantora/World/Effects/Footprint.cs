using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.World.Map;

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
        var (left, width) = client.World.Map.LevelGround(x, y);
        var clip = g.NarrowClip(new Box(left, y - 2 * TileMap.TileSize, width, 3 * TileMap.TileSize));
        g.DrawImage(isRight ? client.World.Pictures.DustRight : client.World.Pictures.DustLeft, x, y, Anchor.BottomCenter, transform);
        g.RestoreClip(clip);
    }
}
