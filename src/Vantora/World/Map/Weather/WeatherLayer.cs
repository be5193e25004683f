using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World.Map.Weather;

/// <summary>The kinds of weather, with the numbers that maps use.</summary>
internal enum WeatherKind
{
    Rain = 0,
    Leaves = 1,
    SlowLeaves = 2,
    Lightning = 3,
    Stars = 4,
    Leaves3 = 5,
    Leaves4 = 6,
    Leaves5 = 7,
    Ship = 8,
    DriftingLights = 9,

    /// <summary>Belongs to water; maps don't name it.</summary>
    WaterLine = 10,
    Snow = 11,
    LightRain = 12,
    Fog = 13,
    MovingFog = 14,

    /// <summary>Something of the server's falls.</summary>
    FallingThings = 15,
}

/// <summary>One kind of weather on the map. This plain one only brings fog.</summary>
internal class WeatherLayer(GameClient client, WeatherKind kind)
{
    public WeatherKind Kind { get; } = kind;

    protected GameClient Client { get; } = client;
    protected Camera Camera => Client.World.Camera;
    protected TileMap Map => Client.World.Map;
    protected GameRandom Random => Client.Random;

    /// <summary>A kind that nobody knows is fog, too.</summary>
    public static WeatherLayer Create(GameClient client, WeatherKind kind) => kind switch
    {
        WeatherKind.Rain or WeatherKind.LightRain => new Rain(client, kind),
        WeatherKind.Leaves or WeatherKind.SlowLeaves or WeatherKind.Leaves3 or WeatherKind.Leaves4 or WeatherKind.Leaves5
            or WeatherKind.Snow or WeatherKind.FallingThings => new FallingThings(client, kind),
        WeatherKind.Stars => new TwinklingStars(client),
        WeatherKind.Ship => new PassingShip(client),
        WeatherKind.DriftingLights => new DriftingLights(client),
        _ => new WeatherLayer(client, kind),
    };

    public virtual void Update()
    {
    }

    public virtual void PaintSky(DrawContext g)
    {
    }

    public virtual void PaintBack(DrawContext g)
    {
    }

    public virtual void PaintFront(DrawContext g)
    {
    }

    protected TextureImage? Picture(string name) => Client.Images.LoadForZoom("bg/" + name);
}
