using System.Globalization;
using SkiaSharp;

namespace Vantora.Art;

/// <summary>Puts rendered pictures together on one screen, as a text file in art/mockups lists them, from back to front.</summary>
internal sealed class Mockup : IDisposable
{
    private const int Width = 512;
    private const int Height = 300;
    private const float ContourWidth = 1.8f;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private static readonly SKColor Ink = new(0x1C, 0x20, 0x30);

    private readonly string _project;
    private readonly SKBitmap _screen;
    private readonly SKCanvas _canvas;

    private Mockup(string project, int zoom)
    {
        _project = project;
        _screen = Bitmaps.Blank(Width * zoom, Height * zoom);
        _canvas = new SKCanvas(_screen);
        _canvas.Scale(zoom);
    }

    public static void Make(string project, string target, int zoom, string list)
    {
        using var mockup = new Mockup(project, zoom);
        foreach (string line in File.ReadLines(list))
        {
            if (line.Length > 0 && line[0] != '#')
                mockup.Draw(line);
        }

        Bitmaps.Save(mockup._screen, target);
    }

    public void Dispose()
    {
        _canvas.Dispose();
        _screen.Dispose();
    }

    /// <summary>
    /// picture NAME X Y [WIDTH HEIGHT]            left upper corner; stretched when a size is given
    /// centred NAME X Y
    /// part    NAME X Y LEFT TOP WIDTH HEIGHT     a region of the picture
    /// fill    COLOUR OPACITY X Y WIDTH HEIGHT RADIUS
    /// text    TYPEFACE SIZE COLOUR ALIGN(0 left, 1 centre, 2 right) CONTOUR(0, 1) X Y TEXT
    /// </summary>
    private void Draw(string line)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float At(int i) => float.Parse(words[i], CultureInfo.InvariantCulture);
        switch (words[0])
        {
            case "picture":
            case "centred":
            case "part":
                using (var image = Load(words[1]))
                {
                    float width = image.Width / (float)Drawing.Scale, height = image.Height / (float)Drawing.Scale;
                    if (words[0] == "centred")
                        DrawImage(image, null, SKRect.Create(At(2) - width / 2, At(3) - height / 2, width, height));
                    else if (words[0] == "part")
                        DrawImage(image, SKRect.Create(At(4) * Drawing.Scale, At(5) * Drawing.Scale, At(6) * Drawing.Scale, At(7) * Drawing.Scale), SKRect.Create(At(2), At(3), At(6), At(7)));
                    else
                        DrawImage(image, null, SKRect.Create(At(2), At(3), words.Length > 4 ? At(4) : width, words.Length > 5 ? At(5) : height));
                }

                break;
            case "fill":
                using (var paint = new SKPaint { Color = SKColor.Parse(words[1]).WithAlpha((byte)(255 * At(2))), IsAntialias = true })
                    _canvas.DrawRoundRect(SKRect.Create(At(3), At(4), At(5), At(6)), At(7), At(7), paint);
                break;
            case "text":
                DrawText(words[1], At(2), SKColor.Parse(words[3]), (SKTextAlign)(int)At(4), At(5) > 0, At(6), At(7), string.Join(' ', words[8..]));
                break;
            default:
                throw new InvalidDataException("can't read the line: " + line);
        }
    }

    private SKImage Load(string name)
    {
        string[] places = [$"res/x4/{name}.png", $"res/{name}.png", $"src/Vantora.LocalServer/Content/x4/{name}.png"];
        string file = places.Select(p => Path.Combine(_project, p)).FirstOrDefault(File.Exists) ?? throw new FileNotFoundException("no picture " + name);
        return SKImage.FromEncodedData(file);
    }

    private void DrawImage(SKImage image, SKRect? from, SKRect to) =>
        _canvas.DrawImage(image, from ?? SKRect.Create(image.Width, image.Height), to, Smooth);

    private void DrawText(string typeface, float size, SKColor colour, SKTextAlign align, bool contour, float x, float y, string text)
    {
        using var face = SKTypeface.FromFile(Path.Combine(_project, "res/fonts", typeface + ".ttf"));
        using var font = new SKFont(face, size) { Subpixel = true };
        if (contour)
        {
            using var line = new SKPaint { Color = Ink, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = ContourWidth, StrokeJoin = SKStrokeJoin.Round };
            _canvas.DrawText(text, x, y, align, font, line);
        }

        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        _canvas.DrawText(text, x, y, align, font, paint);
    }
}
