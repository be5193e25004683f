using Vantora.Draw;
using Vantora.World.Map.Weather;

namespace Vantora.World.Map;

/// <summary>
/// How the layers of one landscape lie, move and are painted. Layers count from the nearest, 1; tables start with it.
/// </summary>
internal sealed record SceneryKind(int LayerCount, LayerPlace[] Places, Action<Scenery, DrawContext> Paint)
{
    /// <summary>This variant of any landscape takes pictures of others.</summary>
    public const int BorrowedVariant = 100;
    public const int LastBaseColour = 0x3E3E3E;

    public static readonly string[] BorrowedLayers = ["b100", "b100", "b82-1", "b93"];

    /// <summary>What hovers between the layers of kind 16.</summary>
    public static readonly (string Picture, int X, int Dy)[] Floats =
        [("sun160", 90, 5), ("sun161", 170, -20), ("sun160", 250, -50), ("sun160", 320, -30), ("sun161", 400, -50), ("sun161", 450, 0), ("sun160", 500, -40)];

    public static readonly int[] BaseColours =
    [
        0x18B0F8, 0x1D92B6, 0x00A9E0, 0xF8F870, 0x18D89C, 0x31E8F7, 0x369493, 0x6ACEAD, 0xDEB06B,
        0x82A7B8, 0xF48B8C, 0x101010, 0xD4E6EB, 0xE8F8F8, 0x18D89C, 0x282848, LastBaseColour,
    ];

    private static readonly int[] NearSteps = [1, 2, 3, 7, 8];
    private static readonly int[] WideSteps = [1, 3, 5, 7, 7];
    private static readonly LayerPlace[] PlainPlaces = [new(75, 0b1), new(125, 0b11), new(175, 0b111), new(265, 0b1111)];

    private static readonly Dictionary<int, SceneryKind> Kinds = new()
    {
        [0] = new(4, [new(70, 0b1), new(90, 0b11), new(120, 0b111), new(170, 0b1111)], static (s, g) =>
        {
            s.Layer(g, 4, 6, s.Top(4), s.Bottom(4));
            s.Layer(g, 3, 4, below: s.Bottom(3));
            s.Layer(g, 2, 3, below: s.Bottom(2));
            s.Layer(g, 1, 2, below: s.Bottom(1));
        })
        { Shifts = WideSteps },
        [1] = new(4, [new(120, 0b1), new(160, 0b11), new(70, 0b11), new(45, 0b11)], static (s, g) =>
        {
            s.Layer(g, 4, 6);
            s.Layer(g, 3, 3);
            s.ContinueLayer3(g);
            s.Layer(g, 2, 2);
            s.Layer(g, 1, 1, below: s.Bottom(1));
        })
        { GroundOffset = 7 },
        [2] = new(5, [new(150, 0b1), new(90, 0b11), new(50, 0b111), new(40, 0b1111), new(40, 0b11111)], PaintCoast)
        {
            Drift = [0, 0, 2, 0, 0],
            WaterSurface = "wts",
            Sun1 = new("sun0", 50, 5, -40) { HasVariants = false },
        },
        [3] = new(3, [new(10, 0b1), new(90, 0b1), new(80, 0b101)], static (s, g) =>
        {
            s.FixedSky(g, horizon: 325, layer: 3, shift: 3, darkens: true);
            s.Layer(g, 3, 2, below: s.Bottom(3));
            s.Layer(g, 2, 0);
            s.Layer(g, 1, 0, below: s.Bottom(1));
        }),
        [4] = new(4, [new(130, 0b1), new(130, 0b11), new(110, 0b111), new(50, 0b111)], static (s, g) =>
        {
            s.Layer(g, 4, 7, s.Top(4));
            s.Layer(g, 3, 3, below: s.IsZoomedIn ? s.Bottom(3) : s.Top(2));
            s.Layer(g, 2, 2, s.Top(2), s.Bottom(2));
            s.Layer(g, 1, 1, below: s.Bottom(1));
        })
        { Drift = [0, 1, 0, 0, 0], Weather = WeatherKind.Lightning, Sun1 = new("sun2", 30, 4, 0) { HasVariants = false } },
        [5] = new(4, [new(40, 0b1), new(50, 0b11), new(65, 0b111), new(115, 0b1111)], static (s, g) =>
        {
            s.Layer(g, 4, 15, s.Top(4));
            s.Sun1(g);
            s.Sun1(g, 100, 10);
            s.Sun2(g);
            s.Layer(g, 3, 10);
            s.Layer(g, 2, 6);
            s.Layer(g, 1, 4);
            g.Translate(0, 27);
            s.Layer(g, 1, 2);
            g.Translate(0, 20);
            s.Layer(g, 1, 2, below: s.Bottom(1));
        })
        { Sun1 = new("sun8", -50, 4, 20), Sun2 = new("sun7", 20, 4, -30) },
        [6] = new(5, [new(100, 0b1), new(70, 0b11), new(80, 0b111), new(95, 0b1111), new(110, 0b11111)], static (s, g) =>
        {
            s.Layer(g, 5, 10, s.Top(5), s.Bottom(5));
            s.Sun1(g);
            s.Sun2(g);
            s.Sun2(g, 60, 40);
            s.Layer(g, 4, 7, below: s.Bottom(4));
            s.SkyWeather(g);
            s.Layer(g, 3, 4);
            s.Layer(g, 2, 3, below: s.Bottom(2));
            s.Layer(g, 1, 2, below: s.Bottom(1));
        })
        { Drift = [2, 0, 0, 0, 0], Sun1 = new("sun5", 0, 5, 0) { IsInLastThird = true }, Sun2 = new("sun6", -100, 5, 20) { IsInLastThird = true } },
        [7] = new(4, [new(20, 0b1), new(35, 0b11), new(55, 0b111), new(25, 0b111)], static (s, g) =>
        {
            s.Layer(g, 4, 6, s.Top(4), s.Bottom(4));
            s.Layer(g, 3, 5);
            s.Layer(g, 2, 4);
            s.Layer(g, 1, 3, below: s.Bottom(1));
        })
        { Sun1 = new("sun3", 0, 4, -80) { IsInLastThird = true }, Sun2 = new("sun4", -100, 4, -30) { IsInLastThird = true } },
        [8] = new(4, [new(47, 0), new(37, 0b10), new(77, 0b110), new(87, 0b1110)], static (s, g) =>
        {
            s.Layer(g, 4, 8, s.Top(4), s.Bottom(4));
            s.Sun1(g);
            s.Sun2(g);
            s.Layer(g, 3, 4, below: s.Bottom(3));
            s.Layer(g, 2, 2, below: s.Bottom(2));
            if (!s.HidesNearestLayer)
                s.Layer(g, 1, 1, below: s.Bottom(1));
        })
        { GroundOffset = 8, Sun1 = new("sun9", -30, 4, 60), Sun2 = new("sun10", 20, 4, 10) },
        [9] = new(4, [new(100, 0b1), new(122, 0b11), new(172, 0b111), new(172, 0b1111)], static (s, g) =>
        {
            s.Layer(g, 4, 8, s.Top(4), s.Bottom(4));
            s.Sun1(g);
            s.Sun2(g);
            s.Sun2(g, -80, 20);
            s.SkyWeather(g);
            s.Layer(g, 3, 5);
            s.Layer(g, 2, 3);
            s.Layer(g, 1, 2, below: s.Bottom(1));
        })
        {
            Weather = WeatherKind.DriftingLights,
            Sun1 = new("sun11", 0, 4, 20) { IsInLastThird = true },
            Sun2 = new("sun12", -80, 4, 40) { IsInLastThird = true },
        },
        [10] = new(2, [new(-45, 0b1), new(-55, 0b11)], static (s, g) =>
        {
            s.FixedSky(g, horizon: 380, layer: 2, shift: 2, darkens: false);
            s.Layer(g, 2, 2, below: s.Bottom(2));
            s.Sun1(g);
            s.Sun2(g);
            s.Layer(g, 1, 0, below: s.Bottom(1));
        })
        { Sun1 = new("sun13", 0, 2, -30) { IsInLastThird = true }, Sun2 = new("sun14", -80, 2, 0) { IsInLastThird = true } },
        [11] = new(3, [new(60, 0b1), new(65, 0b11), new(50, 0b111)], static (s, g) =>
        {
            s.Layer(g, 3, 6, s.Top(3), s.Bottom(3));
            s.Sun1(g);
            s.Layer(g, 2, 3, below: s.Bottom(2));
            s.Layer(g, 1, 2, below: s.Bottom(1));
        })
        { Shifts = [1, 2, 0, 7, 8], GroundOffset = 7, Sun1 = new("sun15", -30, 3, -30), Sun2 = new("b113", 0, 1, 0) },
        [12] = new(3, [new(40, 0), new(0, 0), new(-40, 0)], static (s, g) =>
        {
            const int Mist = 0xDBFFFF;
            s.Fill(g, 0x8BCAFF);
            s.Layer(g, 3, 4, below: Mist);
            s.Layer(g, 2, 3, below: Mist);
            s.Layer(g, 1, 2, below: Mist);
        })
        { Drift = [2, 1, 0, 0, 0] },
        [13] = new(2, [new(-80, 0), new(-80, 0)], static (s, g) =>
        {
            const int Snow = 0xE8F8F8;
            s.Fill(g, Snow);
            s.Layer(g, 1, 5, below: Snow);
        }),
        [15] = new(2, [new(-20, 0), new(-100, 0)], static (s, g) =>
        {
            s.Fill(g, 0x282848);
            s.Layer(g, 2, 3, below: s.Bottom(2));
            s.Layer(g, 1, 2, below: s.Bottom(1));
        }),
        [16] = new(4, PlainPlaces, static (s, g) =>
        {
            s.Layer(g, 4, 6, s.Top(4), s.Bottom(4));
            s.FloatingThings(g);
            s.Layer(g, 3, 4, below: s.Bottom(3));
            s.Layer(g, 2, 3, below: s.Bottom(2));
            s.Layer(g, 1, 2, below: s.Bottom(1));
        })
        { Shifts = WideSteps },
        [19] = new(5, [new(150, 0b1), new(90, 0b11), new(50, 0b111), new(40, 0b1111), new(40, 0b11111)], PaintCoast)
        {
            Drift = [0, 2, 1, 0, 0],
            WaterSurface = "water_flow_32",
        },
    };

    /// <summary>How much slower than the camera each layer moves, in powers of two; 0 for one that stands still.</summary>
    public int[] Shifts { get; init; } = NearSteps;

    /// <summary>How far each layer drifts by itself in a tick.</summary>
    public int[] Drift { get; init; } = [0, 0, 0, 0, 0];

    /// <summary>How far below their places the figures are drawn.</summary>
    public int GroundOffset { get; init; } = 12;

    /// <summary>Weather that belongs to the landscape.</summary>
    public WeatherKind? Weather { get; init; }
    public string WaterSurface { get; init; } = "wts";
    public SunPlace? Sun1 { get; init; }
    public SunPlace? Sun2 { get; init; }

    public static SceneryKind Of(int kind, bool isHigh)
    {
        if (!Kinds.TryGetValue(kind, out var scenery))
            return new SceneryKind(4, PlainPlaces, PaintPlain) { Shifts = WideSteps, Sun1 = OwnSun(kind) };
        return kind == 8 && isHigh ? scenery with { Sun1 = OwnSun(kind), Sun2 = null } : scenery;
    }

    private static SunPlace OwnSun(int kind) => new($"sun{kind}", 0, 3, -30) { IsInLastThird = true };

    private static void PaintCoast(Scenery s, DrawContext g)
    {
        s.Layer(g, 5, 10, s.Top(5), s.Bottom(5));
        s.Layer(g, 4, 8, below: s.Top(3));
        s.Layer(g, 3, 5, below: s.Bottom(3));
        s.Layer(g, 2, 2, below: s.Bottom(2));
        s.Layer(g, 1, 1, below: s.Bottom(1));
    }

    private static void PaintPlain(Scenery s, DrawContext g)
    {
        s.ContinueLayer4(g);
        s.Layer(g, 4, 6, s.Top(4), s.Bottom(4));
        s.Sun1(g);
        s.Layer(g, 3, 4, below: s.Bottom(3));
        s.Layer(g, 2, 3, below: s.Bottom(2));
        s.Layer(g, 1, 2, below: s.Bottom(1));
    }
}

/// <summary>Upper edge of a layer.</summary>
/// <param name="Offset">Counted from two thirds of the view's height.</param>
/// <param name="Heights">The layers whose heights it stands above: bit 0 the nearest, and so on.</param>
internal readonly record struct LayerPlace(int Offset, int Heights);

/// <summary>A sun or whatever else stands in the sky.</summary>
/// <param name="Picture">Its name.</param>
/// <param name="Dx">Its left edge, counted from the middle of the view.</param>
/// <param name="Layer">The layer whose upper edge its height is counted from.</param>
/// <param name="Dy">As <paramref name="Dx"/>, downwards.</param>
internal sealed record SunPlace(string Picture, int Dx, int Layer, int Dy)
{
    /// <summary><see cref="Dx"/> counts from where the last third of the view begins.</summary>
    public bool IsInLastThird { get; init; }

    /// <summary>A variant of the landscape has its own.</summary>
    public bool HasVariants { get; init; } = true;
}
