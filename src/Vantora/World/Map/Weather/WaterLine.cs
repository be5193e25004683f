using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Map.Weather;

/// <summary>Glitter that runs over the water: a far half, slow and near the surface, and a near half.</summary>
internal sealed class WaterLine : WeatherLayer
{
    private readonly int _y;
    private readonly TextureImage? _near, _far;
    private readonly Glint[] _glints = new Glint[30];

    public WaterLine(GameClient client, int y)
        : base(client, WeatherKind.WaterLine)
    {
        _y = y;
        (_near, _far) = (client.Images.Load("mainImage/water1"), client.Images.Load("mainImage/water2"));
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
        int overlay = Client.World.Weather.WaterOverlayImageId;
        for (int i = 0; i < _glints.Length; i++)
        {
            int x = _glints[i].X, y = _y + _glints[i].Y;
            bool isFar = i < _glints.Length / 2;
            var image = isFar ? _far : _near;
            if (!IsOverWater(x) || !IsOverWater(x + (image?.Width ?? 0)))
                continue;
            g.DrawImage(image, x, y);
            if (isFar && overlay > 0)
                Client.SmallImages.Draw(g, overlay, x, y);
        }
    }

    /// <summary>The water may end at a bank.</summary>
    private bool IsOverWater(int x) => Map.HasTileType(x, _y, TileType.WaterSurface);

    private struct Glint
    {
        public int X, Y, Speed;
    }
}
