using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World;

/// <summary>
/// The landscape behind the tiles: layers that repeat to the right and move the slower the farther away they are, suns between
/// them, and a sky that can darken. The screens before the game stand before it, too.
/// </summary>
internal sealed class Background(GameClient client)
{
    private const int MostLayers = 5;
    private const int FlashEvery = 200;
    private const int FlashTicks = 10;
    private const int StripSkyColour = 0x235653;
    private const int StripGroundColour = 0x4D9677;

    private readonly SceneryLayer[] _layers = new SceneryLayer[MostLayers];
    private readonly int[] _drift = new int[MostLayers];
    private readonly Fireworks _fireworks = new(client);

    /// <summary>Layers by their pictures: it takes long to read colours back from the graphics card.</summary>
    private readonly Dictionary<string, SceneryLayer> _known = [];
    private SceneryKind _scenery = SceneryKind.Of(0, 0);
    private int _variant = -1;
    private TextureImage? _sun1, _sun2, _pole, _strip;
    private readonly TextureImage?[] _floats = new TextureImage?[SceneryKind.Floats.Length];
    private int _layoutHeight;
    private int _flashTicks;
    private bool _isFlashing;
    private bool _isWhite;

    /// <summary>Number of the landscape; -1 until the first is loaded.</summary>
    public int Kind { get; private set; } = -1;

    /// <summary>How far below their places the figures and things are drawn.</summary>
    public int GroundOffsetY { get; private set; } = 12;

    /// <summary>For small marks in the colour of the landscape.</summary>
    public int BaseColour { get; private set; } = SceneryKind.LastBaseColour;

    /// <summary>Something is being summoned: the sky is dark.</summary>
    public bool IsSummonSky { get; private set; }

    /// <summary>An important notice runs: the sky is dark, and there are fireworks.</summary>
    public bool HasImportantNotice { get; set; }

    public int DarkSkyColour { get; private set; }

    /// <summary>The nearest layer, for maps that repeat it before the figures.</summary>
    public SceneryLayer Nearest => _layers[0];

    private Camera Camera => client.World.Camera;

    /// <summary>Maps lower than the view lie at its foot; the landscape doesn't follow them down.</summary>
    private int CameraY => Math.Max(0, Camera.Y);

    /// <summary>The height that layers follow, each in its own measure; below one view they follow no farther.</summary>
    private int FollowedY => Math.Min(CameraY, Camera.ViewHeight);
    private bool IsInWorld => client.Canvas.CurrentScreen == client.WorldScreen;
    private int LayerCount => _scenery.LayerCount;
    private int TwoThirdsHeight => 2 * Camera.ViewHeight / 3;

    /// <summary>Takes a landscape. The same one again costs nothing.</summary>
    /// <param name="kind">Its number; -1 changes nothing.</param>
    /// <param name="variant">Other pictures for the same landscape.</param>
    public void Load(int kind, int variant = 0)
    {
        client.World.Weather.GroundLine = client.World.Map.PixelHeight - (Kind == 12 ? 100 : 160);
        client.World.Weather.ResetWaterLine();
        client.World.Tiles.ResetWaterLine();
        if (kind != -1 && (kind != Kind || variant != _variant))
            Replace(kind, variant);
        if (_scenery.Weather is { } weather && kind != -1)
            client.World.Weather.Ensure(weather);
    }

    /// <summary>Darkens the sky for something that is summoned.</summary>
    public void DarkenSky()
    {
        IsSummonSky = true;
        var colour = Platform.Colour.Rgb(_layers[LayerCount - 1].TopColour);
        DarkSkyColour = (int)(colour.R * 0.6f) << 16 | (int)(colour.G * 0.6f) << 8 | (int)(colour.B * 0.6f);
    }

    public void ClearSky() => IsSummonSky = false;

    public void Update()
    {
        if (_layoutHeight != Camera.ViewHeight)
            Layout();
        for (int i = 0; i < LayerCount; i++)
            _drift[i] += _scenery.Drift[i];
        UpdateLightning();
        if (HasImportantNotice && !client.Options.IsLowGraphic)
            _fireworks.Update();
    }

    public void Paint(DrawContext g)
    {
        if (client.World.Locks.MapLoading)
            return;
        g.ResetTranslate();
        if (Kind == -1)
            Fill(g, 0x000000);
        else if (client.Options.IsLowGraphic)
            PaintStrip(g);
        else if (IsInWorld && (client.World.Map.IsDarkStage || client.World.Map.MapId is 115 or 117 or 118 or 120 or 137))
            Fill(g, 0x000000);
        else if (IsInWorld && client.World.Map.MapId == 138)
            Fill(g, 0x676767);
        else
            _scenery.Paint(this, g);
        g.ResetTranslate();
    }

    /// <summary>Dims the whole landscape under a dark sky.</summary>
    public void PaintVeil(DrawContext g)
    {
        if ((!IsSummonSky && !HasImportantNotice) || Kind == 3 || client.Options.IsLowGraphic)
            return;
        g.SetColor(0x000000, 0.5f);
        g.FillRect(0, 0, Math.Max(g.Width, Camera.ViewWidth), Math.Max(g.Height, Camera.ViewHeight));
    }

    internal bool IsZoomedIn => client.App.Scale.Zoom > 1;

    /// <summary>Some maps of the highland have their own foreground.</summary>
    internal bool HidesNearestLayer => IsInWorld && client.World.Map.MapId is 51 or 52 or (>= 92 and <= 96);

    internal int Top(int layer) => _layers[layer - 1].TopColour;

    internal int Bottom(int layer) => _layers[layer - 1].BottomColour;

    internal void Fill(DrawContext g, int colour)
    {
        g.SetColor(colour);
        g.FillRect(0, 0, Math.Max(g.Width, Camera.ViewWidth), Math.Max(g.Height, Camera.ViewHeight));
    }

    /// <summary>Draws one layer, and what continues it above and below.</summary>
    /// <param name="g">Where to draw.</param>
    /// <param name="layer">1 is the nearest.</param>
    /// <param name="shift">How much less than the camera it moves up and down, in powers of two; 0 for a layer that stands still.</param>
    /// <param name="above">Colour from its upper edge on.</param>
    /// <param name="below">Colour from its lower edge on.</param>
    internal void Layer(DrawContext g, int layer, int shift, int? above = null, int? below = null)
    {
        if (layer == LayerCount && (IsSummonSky || HasImportantNotice))
        {
            PaintDarkSky(g);
            return;
        }

        ref readonly var scenery = ref _layers[layer - 1];
        if (scenery.Image is not { } image)
            return;
        int lift = shift > 0 ? FollowedY >> shift : 0;
        int scroll = _scenery.Shifts[layer - 1];
        int moved = (Camera.X + _drift[layer - 1]) >> scroll;
        for (int x = scroll == 0 ? 0 : FirstTile(moved, image.Width); x < Camera.ViewWidth; x += image.Width)
            g.DrawImage(image, x, scenery.Y - lift);

        int bottom = scenery.Y + image.Height;
        ref readonly var nearer = ref _layers[Math.Max(0, layer - 2)];
        if (above is { } sky)
        {
            if (layer == LayerCount)
                Band(g, sky, -lift, scenery.Y, shift);
            else if (layer > 1)
                Band(g, sky, nearer.Y + nearer.Height, scenery.Y - nearer.Y - nearer.Height, shift);
        }

        if (below is { } ground)
            Band(g, ground, bottom, layer == 1 ? Camera.ViewHeight - g.TranslateY - bottom : nearer.Y - bottom + 80, shift);
        if (IsInWorld)
            PaintExtras(g, layer, scroll);
        client.World.DataEffects.PaintLandscape(g, layer - 1, -moved, bottom - (shift > 0 ? lift : FollowedY));
    }

    /// <summary>A strip over the whole width that grows upwards as far as its layer moves.</summary>
    internal void Band(DrawContext g, int colour, int y, int height, int shift)
    {
        int lift = shift == 0 ? 0 : FollowedY >> shift;
        g.SetColor(colour);
        g.FillRect(0, y - lift, Camera.ViewWidth, height + lift);
    }

    /// <summary>The gorge of kind 1: its third layer is the whole sky.</summary>
    internal void ContinueLayer3(DrawContext g)
    {
        ref readonly var sky = ref _layers[2];
        Band(g, sky.TopColour, -(CameraY >> 5), sky.Y, 5);
        Band(g, sky.BottomColour, sky.Y + sky.Height - (CameraY >> 3), 70, 3);
    }

    /// <summary>What may show between the fourth and the third layer.</summary>
    internal void ContinueLayer4(DrawContext g) =>
        Band(g, _layers[3].BottomColour, _layers[3].Y + _layers[3].Height, _layers[2].Y + _layers[2].Height, 6);

    /// <summary>Moves on to a landscape that is fixed to the map, and paints its sky.</summary>
    /// <param name="g">Where to draw.</param>
    /// <param name="horizon">Height of the view at which nothing is moved.</param>
    /// <param name="layer">The layer that the sky ends at.</param>
    /// <param name="shift">How fast the sky moves.</param>
    /// <param name="darkens">Whether an important notice darkens it, too.</param>
    internal void FixedSky(DrawContext g, int horizon, int layer, int shift, bool darkens)
    {
        int seen = CameraY + TwoThirdsHeight, moved = CameraY >> shift;
        g.Translate(0, horizon - seen);
        int colour = IsSummonSky || (darkens && HasImportantNotice) ? DarkSkyColour : Top(layer);
        Band(g, colour, seen - moved - horizon, _layers[layer - 1].Y + moved - seen + horizon + 100, 2);
    }

    internal void Sun1(DrawContext g, int dx = 0, int dy = 0)
    {
        var (x, y) = PlaceOf(_scenery.Sun1);
        g.DrawImage(_sun1, x + dx, y + dy);
        if (_isWhite)
        {
            g.SetColor(0xFFFFFF);
            g.FillRect(0, 0, g.Width, g.Height);
        }
    }

    internal void Sun2(DrawContext g, int dx = 0, int dy = 0)
    {
        var (x, y) = PlaceOf(_scenery.Sun2);
        g.DrawImage(_sun2, x + dx, y + dy);
    }

    internal void SkyWeather(DrawContext g) => client.World.Weather.PaintSky(g);

    internal void FloatingThings(DrawContext g)
    {
        for (int i = 0; i < _floats.Length; i++)
            g.DrawImage(_floats[i], SceneryKind.Floats[i].X, _layers[2].Y + SceneryKind.Floats[i].Dy, Anchor.BottomCenter);
    }

    private void Replace(int kind, int variant)
    {
        var scenery = SceneryKind.Of(kind, client.World.Map.MapId);
        string suffix = variant == 0 ? "" : $"-{variant}";
        Array.Clear(_drift);
        Array.Clear(_floats);
        _sun1 = _sun2 = _pole = null;
        (_scenery, GroundOffsetY) = (scenery, kind == 0 && variant == 2 ? 8 : scenery.GroundOffset);
        for (int i = 0; i < MostLayers; i++)
            _drift[i] = scenery.Drift[i] == 0 ? 0 : 1;
        if (client.Options.IsLowGraphic)
        {
            _strip = Picture("b63");
        }
        else
        {
            for (int i = 0; i < scenery.LayerCount; i++)
                _layers[i] = LoadLayer(kind, i, variant, suffix);
            _sun1 = Sun(scenery.Sun1, suffix);
            _sun2 = Sun(scenery.Sun2, suffix);
            _pole = kind == 0 ? Picture("caycot") : null;
            for (int i = 0; kind == 16 && i < _floats.Length; i++)
                _floats[i] = Picture(SceneryKind.Floats[i].Picture);
        }

        BaseColour = kind < SceneryKind.BaseColours.Length ? SceneryKind.BaseColours[kind] : _layers[3].Image is null ? SceneryKind.LastBaseColour : _layers[3].TopColour;
        client.World.Tiles.SetWaterSurface(scenery.WaterSurface);
        (Kind, _variant) = (kind, variant);
        Layout();
    }

    private SceneryLayer LoadLayer(int kind, int index, int variant, string suffix)
    {
        string name = variant == SceneryKind.BorrowedVariant ? SceneryKind.BorrowedLayers[Math.Min(index, 3)] : $"b{kind}{index}{suffix}";
        if (_known.TryGetValue(name, out var layer))
            return layer;
        if (Picture(name) is not { } image)
            return new SceneryLayer(Picture($"b{kind}0"), 0, 0);
        var pixels = client.App.Machine.Graphics.ReadPixels(image.Texture);
        int middle = pixels.Width / 2;
        return _known[name] = new SceneryLayer(image, ColourAt(pixels, middle, 0), ColourAt(pixels, middle, pixels.Height - 1));
    }

    private void Layout()
    {
        _layoutHeight = Camera.ViewHeight;
        int raised = Kind == 8 && client.World.Map.MapId == 103 ? 100 : 0;
        for (int i = 0; i < LayerCount && i < _scenery.Places.Length; i++)
        {
            var (offset, heights) = _scenery.Places[i];
            int y = TwoThirdsHeight + offset - raised;
            for (int below = 0; below < LayerCount; below++)
                y -= (heights >> below & 1) * _layers[below].Height;
            _layers[i].Y = y;
        }
    }

    private void UpdateLightning()
    {
        _isWhite = false;
        if (client.World.Weather.HasLightning && client.Canvas.TickCount % FlashEvery == 0)
            _isFlashing = true;
        for (int i = 0; i < _scenery.FlashPace && _isFlashing; i++)
        {
            _flashTicks = (_flashTicks + 1) % FlashTicks;
            _isFlashing = _flashTicks != 0;
            _isWhite |= _flashTicks % 2 == 0;
        }
    }

    private void PaintDarkSky(DrawContext g)
    {
        Fill(g, DarkSkyColour);
        if (Kind is 2 or 4 or 7)
        {
            Sun1(g);
            Sun2(g);
        }

        if (HasImportantNotice)
            _fireworks.Paint(g);
    }

    private void PaintExtras(DrawContext g, int layer, int scroll)
    {
        int x = -(Camera.X >> scroll);
        if (layer == 3 && client.World.Map.MapId == 1 && _pole is { Height: > 0 } pole)
        {
            for (int i = 0; i < client.World.Map.PixelHeight / pole.Height; i++)
                g.DrawImage(pole, 300 + x, i * pole.Height - (FollowedY >> 3));
        }
        else if (layer == 1 && Kind == 11)
        {
            g.DrawImage(_sun2, 400 + x, _layers[0].Y - (FollowedY >> 2) + 30, Anchor.BottomCenter);
        }
        else if (layer == 1 && Kind == 13 && _layers[1].Image is { } half)
        {
            int y = _layers[0].Y + 30 - (FollowedY >> 3);
            g.DrawImage(half, 200 + x, y);
            g.DrawImage(half, 200 + x + half.Width, y, Anchor.TopLeft, Transform.Mirror);
        }
    }

    /// <summary>The plain landscape of the low-graphics mode.</summary>
    private void PaintStrip(DrawContext g)
    {
        Fill(g, StripSkyColour);
        int y = (CameraY >> 3) + g.Height / 2 - 50;
        if (_strip is { Width: > 0 } strip)
        {
            for (int x = FirstTile(Camera.X >> 2, strip.Width); x < Camera.ViewWidth; x += strip.Width)
                g.DrawImage(strip, x, y);
            y += strip.Height;
        }

        g.SetColor(StripGroundColour);
        g.FillRect(0, y, Camera.ViewWidth, Camera.ViewHeight);
    }

    /// <summary>Left edge of the first repetition that reaches into the view.</summary>
    private static int FirstTile(int moved, int width) => -((moved % width + width) % width);

    private (int X, int Y) PlaceOf(SunPlace? sun) =>
        sun is null ? default : ((sun.IsInLastThird ? Camera.ViewWidth - Camera.ViewWidth / 3 : Camera.ViewWidth / 2) + sun.Dx, _layers[sun.Layer - 1].Y + sun.Dy);

    private TextureImage? Sun(SunPlace? sun, string suffix) => sun is null ? null : Picture(sun.HasVariants ? sun.Picture + suffix : sun.Picture);

    private TextureImage? Picture(string name) => client.Images.LoadForZoom("bg/" + name, client.Records);

    private static int ColourAt(Platform.Pixels pixels, int x, int y)
    {
        int at = (y * pixels.Width + x) * 4;
        return pixels.Data[at] << 16 | pixels.Data[at + 1] << 8 | pixels.Data[at + 2];
    }
}

/// <summary>One picture of the landscape, repeated to the right.</summary>
internal struct SceneryLayer(TextureImage? image, int topColour, int bottomColour)
{
    public TextureImage? Image { get; } = image;
    public int Height { get; } = image?.Height ?? 0;

    /// <summary>Colours of its upper and lower edge, which go on beyond it.</summary>
    public int TopColour { get; } = topColour;
    public int BottomColour { get; } = bottomColour;

    /// <summary>Its upper edge while the camera is at the top of the map.</summary>
    public int Y { get; set; }
}
