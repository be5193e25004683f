using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World;

/// <summary>Glitter that runs over the water: a far half, slow and near the surface, and a near half.</summary>
internal sealed class WaterLine : WeatherLayer
{
    private readonly int _y;
    private readonly Glint[] _glints = new Glint[30];

    public WaterLine(GameClient client, int y)
        : base(client, WeatherKind.WaterLine)
    {
        _y = y;
        for (int i = 0; i < _glints.Length; i++)
        {
            bool isFar = i < _glints.Length / 2;
            _glints[i] = new Glint { X = Camera.X + Random.Range(0, Camera.ViewWidth), Y = isFar ? Random.Range(0, 20) : Random.Range(20, 60), Speed = isFar ? 1 : 3 };
        }
    }

    public override void Update()
    {
        foreach (ref var glint in _glints.AsSpan())
        {
            glint.X -= glint.Speed;
            if (glint.X < Camera.X - glint.Speed)
                glint.X = glint.Speed + Camera.ViewWidth + Camera.X;
        }
    }

    public void Paint(DrawContext g)
    {
        var near = Client.Images.Load("mainImage/water1");
        var far = Client.Images.Load("mainImage/water2");
        for (int i = 0; i < _glints.Length; i++)
            g.DrawImage(i < _glints.Length / 2 ? far : near, _glints[i].X, _y + _glints[i].Y);
        if (Client.World.Weather.WaterOverlayImageId is not (> 0 and var overlay))
            return;
        for (int i = 0; i < _glints.Length / 2; i++)
            Client.SmallImages.Draw(g, overlay, _glints[i].X, _y + _glints[i].Y);
    }

    private struct Glint
    {
        public int X, Y, Speed;
    }
}
