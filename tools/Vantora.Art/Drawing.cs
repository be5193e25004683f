using System.Globalization;
using System.Text;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;
using Vantora.Art.Effects;

namespace Vantora.Art;

/// <summary>One SVG source: its bitmap at 4 pixels a canvas unit, with the contour and light that its root asks for.</summary>
internal sealed class Drawing
{
    public const int Scale = 4;

    private const float LightHeight = 1f;
    private const float ShadeHeight = 1.25f;

    private static readonly SKColor Ink = new(0x1C, 0x20, 0x30);
    private static readonly SKColor Light = new(0xFF, 0xFA, 0xE6);
    private static readonly SKColor Shade = new(0x96, 0x8C, 0xC0);
    private static readonly SKSamplingOptions Linear = new(SKFilterMode.Linear);

    private readonly XElement _root;

    public Drawing(string path)
    {
        Path = path;
        _root = EffectBook.Find(path) ?? Rig.Complete(path, XDocument.Load(path).Root!);
    }

    public string Path { get; }

    /// <summary>The drawing that lends this one its parts.</summary>
    public string? Lender => Rig.LenderOf(Path, _root);

    /// <summary>Frames go below each other into one picture.</summary>
    public bool IsStrip => Number("data-strip") > 0;

    /// <summary>Each frame becomes a trimmed picture of its own.</summary>
    public bool IsFrames => Number("data-frames") > 0;

    /// <summary>The frames are packed into one picture, with a description of the animation beside it.</summary>
    public bool IsAnimation => PlayingOrder is not null;

    public string? PlayingOrder => (string?)_root.Attribute("data-play");

    /// <summary>Sides of the pictures in the icon file that Windows wants beside the picture.</summary>
    public int[] IconSizes => Array.ConvertAll(Numbers("data-icon"), size => (int)size);

    /// <summary>Which frames of the rig an animation has, in its own order.</summary>
    public string? UsedFrames => (string?)_root.Attribute("data-use");

    /// <summary>The frames are the parts of a skeleton, whose text stands beside the drawing.</summary>
    public bool IsSkeleton => Number("data-skeleton") > 0;

    /// <summary>Names of the drawing's groups.</summary>
    public IEnumerable<string> Parts => _root.Elements().Select(e => (string?)e.Attribute("id")).OfType<string>();

    public bool HasContour => Number("data-ink") > 0;

    /// <summary>A monster's frames for standing, moving and so on, where they differ from the usual.</summary>
    public string? Rows => (string?)_root.Attribute("data-rows");

    /// <summary>What stands between the picture's name and the number of a frame when frames are saved whole; null when they aren't.</summary>
    public string? CellSeparator => _root.Attribute("data-cells")?.Value;

    public int? CellWidth => _root.Attribute("data-cell") is null ? null : (int)Number("data-cell");

    /// <summary>The point of each cell that lies on the game's position, in canvas units.</summary>
    public SKPointI Anchor => Numbers("data-anchor") is [var x, var y] ? new((int)x, (int)y) : default;

    public SKBitmap Render(bool withContour = true)
    {
        int width = (int)Number("width"), height = (int)Number("height");
        using var svg = new SKSvg();
        using (var source = new MemoryStream(Encoding.UTF8.GetBytes(_root.ToString())))
            svg.Load(source);
        var picture = svg.Picture ?? throw new InvalidDataException("no picture in " + Path);
        var flat = Bitmaps.Blank(width, height);
        using (var canvas = new SKCanvas(flat))
        {
            canvas.Scale(width / picture.CullRect.Width, height / picture.CullRect.Height);
            canvas.DrawPicture(picture);
        }

        float ink = withContour ? Number("data-ink") : 0, light = Number("data-light");
        if (ink <= 0 && light <= 0)
            return flat;
        using (flat)
            return Finish(flat, ink * Scale, light);
    }

    private float Number(string attribute) => Numbers(attribute) is [var first, ..] ? first : 0;

    private float[] Numbers(string attribute) =>
        _root.Attribute(attribute)?.Value.Split(' ').Select(s => float.Parse(s, CultureInfo.InvariantCulture)).ToArray() ?? [];

    private static SKBitmap Finish(SKBitmap flat, float ink, float light)
    {
        var result = Bitmaps.Blank(flat.Width, flat.Height);
        using var canvas = new SKCanvas(result);
        using var image = SKImage.FromBitmap(flat);
        if (ink > 0)
            DrawContour(canvas, image, ink);

        using var lit = flat.Copy();
        using (var onLit = new SKCanvas(lit))
        {
            DrawEdge(onLit, image, LightHeight * Scale, Light, light * .92f, SKBlendMode.SoftLight);
            DrawEdge(onLit, image, -ShadeHeight * Scale, Shade, light, SKBlendMode.Multiply);
        }

        using var litImage = SKImage.FromBitmap(lit);
        canvas.DrawImage(litImage, 0, 0, SKSamplingOptions.Default);
        return result;
    }

    /// <summary>The shape in ink, moved all round by half and by the whole width.</summary>
    private static void DrawContour(SKCanvas canvas, SKImage image, float width)
    {
        const int steps = 24;
        using var paint = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Ink, SKBlendMode.SrcIn) };
        for (int ring = 1; ring <= 2; ring++)
        {
            for (int i = 0; i < steps; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / steps);
                canvas.DrawImage(image, cos * width * ring / 2, sin * width * ring / 2, Linear, paint);
            }
        }
    }

    /// <summary>Paints the part of the shape that the same shape, moved down by dy, leaves free.</summary>
    private static void DrawEdge(SKCanvas canvas, SKImage image, float dy, SKColor colour, float strength, SKBlendMode mode)
    {
        using var mask = Bitmaps.Blank(image.Width, image.Height);
        using (var onMask = new SKCanvas(mask))
        {
            using var flat = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(colour, SKBlendMode.SrcIn) };
            onMask.DrawImage(image, 0, 0, Linear, flat);
            using var cut = new SKPaint { BlendMode = SKBlendMode.DstOut };
            onMask.DrawImage(image, 0, dy, Linear, cut);
        }

        using var edge = SKImage.FromBitmap(mask);
        using var paint = new SKPaint { BlendMode = mode, Color = SKColors.White.WithAlpha((byte)(255 * strength)) };
        canvas.DrawImage(edge, 0, 0, Linear, paint);
    }
}
