using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Map.Weather;

/// <summary>Drops that slant to the left, some behind the figures and some before them.</summary>
internal sealed class Rain : WeatherLayer
{
    private const int Speed = 12;
    private const int SplashTicks = 3;
    private const int SplashWidth = 13, SplashHeight = 10, SplashFrames = 2;

    private readonly Drop[] _drops;
    private readonly TextureImage? _splash, _near, _far;

    public Rain(GameClient client, WeatherKind kind)
        : base(client, kind)
    {
        (_splash, _near, _far) = (Picture("mua"), Picture("mua1"), Picture("mua2"));
        _drops = new Drop[Random.Range(Camera.ViewWidth / 3, Camera.ViewWidth / 2)];
        foreach (ref var drop in _drops.AsSpan())
        {
            drop = new Drop { IsNear = Random.OneIn(2), Frame = 1 };
            Place(ref drop, Random.Range(-10, Camera.ViewHeight + 100));
        }
    }

    /// <summary>Drops end on the ground.</summary>
    public bool Splashes => Kind == WeatherKind.Rain;

    public override void Update()
    {
        int lift = Client.World.Background.GroundOffsetY;
        foreach (ref var drop in _drops.AsSpan())
        {
            if (drop.Y > Camera.Y + Camera.ViewHeight)
                Place(ref drop, Random.Range(-100, 0));
            else if (Splashes && Map.HasTileType(drop.X, drop.Y - lift, TileType.Ground))
                drop.IsLanded = true;

            if (!drop.IsLanded)
            {
                drop.X -= Speed;
                drop.Y += Speed;
            }
            else if (++drop.Ticks >= SplashTicks)
            {
                drop.Ticks = 0;
                if (++drop.Frame >= SplashFrames)
                {
                    drop.Frame = 0;
                    drop.IsLanded = false;
                    Place(ref drop, Random.Range(-100, 0));
                }
            }
        }
    }

    public override void PaintBack(DrawContext g)
    {
        if (!Splashes)
            return;
        foreach (ref readonly var drop in _drops.AsSpan())
        {
            if (!drop.IsNear && Camera.Sees(drop.X, drop.Y))
                g.DrawImage(_far, drop.X, drop.Y);
        }
    }

    public override void PaintFront(DrawContext g)
    {
        foreach (ref readonly var drop in _drops.AsSpan())
        {
            if (!drop.IsNear || !Camera.Sees(drop.X, drop.Y))
                continue;
            if (drop.IsLanded)
                g.DrawRegion(_splash, 0, drop.Frame * SplashHeight, SplashWidth, SplashHeight, Transform.None, drop.X, drop.Y - SplashHeight, Anchor.TopLeft);
            else
                g.DrawImage(_near, drop.X, drop.Y);
        }
    }

    private void Place(ref Drop drop, int y) => (drop.X, drop.Y) = (Camera.X + Random.Range(-10, Camera.ViewWidth + 300), Camera.Y + y);

    private struct Drop
    {
        public int X, Y, Ticks, Frame;
        public bool IsNear, IsLanded;
    }
}
