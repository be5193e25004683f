using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Map.Weather;

/// <summary>A few stars near the upper edge of the view.</summary>
internal sealed class TwinklingStars : WeatherLayer
{
    private const int Size = 16;
    private const int TicksPerStep = 11;

    private static readonly int[] Frames = [0, 1, 2, 1, 0, 0];

    private readonly Star[] _stars;
    private readonly TextureImage? _image;

    public TwinklingStars(GameClient client)
        : base(client, WeatherKind.Stars)
    {
        _image = Picture("sao");
        _stars = new Star[Random.Range(5, 10)];
        for (int i = 0; i < _stars.Length; i++)
            _stars[i] = new Star { X = Random.Range(0, Camera.ViewWidth), Y = Random.Range(0, 50), Ticks = Random.Range(0, 10), Step = i % 2 == 0 ? 0 : i % 3 == 0 ? 1 : 3 };
    }

    public override void Update()
    {
        foreach (ref var star in _stars.AsSpan())
        {
            if (++star.Ticks < TicksPerStep)
                continue;
            star.Ticks = 0;
            star.Step = (star.Step + 1) % Frames.Length;
        }
    }

    public override void PaintSky(DrawContext g)
    {
        foreach (ref readonly var star in _stars.AsSpan())
            g.DrawRegion(_image, 0, Frames[star.Step] * Size, Size, Size, Transform.None, star.X, star.Y, Anchor.TopLeft);
    }

    private struct Star
    {
        public int X, Y, Ticks, Step;
    }
}

/// <summary>Small lights that drift to the left across the sky.</summary>
internal sealed class DriftingLights : WeatherLayer
{
    private readonly Light[] _lights = new Light[20];
    private readonly TextureImage? _slow, _fast;

    public DriftingLights(GameClient client)
        : base(client, WeatherKind.DriftingLights)
    {
        (_slow, _fast) = (Picture("cham-tron1"), Picture("cham-tron2"));
        foreach (ref var light in _lights.AsSpan())
            light = new Light { X = Random.Range(0, Camera.ViewWidth), Y = Random.Range(10, 80), Speed = Random.Range(1, 3) };
    }

    public override void Update()
    {
        foreach (ref var light in _lights.AsSpan())
        {
            light.X -= light.Speed;
            if (light.X >= -light.Speed)
                continue;
            light.Speed = Random.Range(1, 3);
            light.X = light.Speed + Camera.ViewWidth;
        }
    }

    public override void PaintSky(DrawContext g)
    {
        foreach (ref readonly var light in _lights.AsSpan())
            g.DrawImage(light.Speed == 1 ? _slow : _fast, light.X, light.Y, Anchor.Center);
    }

    private struct Light
    {
        public int X, Y, Speed;
    }
}
