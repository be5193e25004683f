using System.Text.RegularExpressions;
using SkiaSharp;

namespace Vantora.Art;

/// <summary>What a picture or typeface must pass before it is taken.</summary>
internal static partial class Check
{
    private const string Alphabet = "aàáảãạăằắẳẵặâầấẩẫậbcdđeèéẻẽẹêềếểễệfghiìíỉĩịjklmnoòóỏõọôồốổỗộơờớởỡợpqrstuùúủũụưừứửữựvwxyỳýỷỹỵz";
    private const string Signs = "0123456789+-%.,:;!?()[]/";
    private const int Gap = 8;

    private static readonly SKColor Paper = new(0xE4, 0xF0, 0xDA);
    private static readonly SKColor Lacquer = new(0x24, 0x12, 0x1C);

    public static void Sheet(string target, string[] sources)
    {
        var pictures = sources.Select(s => new Drawing(s).Render()).ToArray();
        int width = Math.Max(1500, pictures.Max(PlateWidth) + 2 * Gap), x = Gap, y = Gap, row = 0;
        var places = new List<(SKBitmap Picture, int X, int Y)>();
        foreach (var picture in pictures)
        {
            if (x + PlateWidth(picture) > width && x > Gap)
            {
                x = Gap;
                y += row + Gap;
                row = 0;
            }

            places.Add((picture, x, y));
            x += PlateWidth(picture) + Gap;
            row = Math.Max(row, 2 * (picture.Height + Gap));
        }

        using var sheet = Bitmaps.Blank(width, y + row + Gap);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(SKColors.Gray);
        foreach (var place in places)
        {
            DrawPlate(canvas, place.Picture, place.X, place.Y, Paper);
            DrawPlate(canvas, place.Picture, place.X, place.Y + place.Picture.Height + Gap, Lacquer);
            place.Picture.Dispose();
        }

        Bitmaps.Save(sheet, target);
    }

    public static int Colours(string palette, string[] sources)
    {
        var known = ColoursOf(palette).ToHashSet();
        int bad = 0;
        foreach (var source in sources)
        {
            string strange = string.Join(' ', ColoursOf(source).Where(c => !known.Contains(c)).Distinct());
            if (strange.Length == 0)
                continue;
            bad++;
            Console.WriteLine($"{source}: {strange}");
        }

        return bad > 0 ? 1 : 0;
    }

    public static int Letters(string[] fonts)
    {
        int bad = 0;
        foreach (var path in fonts)
        {
            using var face = SKTypeface.FromFile(path);
            using var font = new SKFont(face);
            string missing = string.Concat((Alphabet + Alphabet.ToUpperInvariant() + Signs).Where(c => !font.ContainsGlyph(c)));
            if (missing.Length > 0)
                bad++;
            Console.WriteLine($"{Path.GetFileName(path)}: {(missing.Length == 0 ? "complete" : "lacks " + missing)}");
        }

        return bad > 0 ? 1 : 0;
    }

    private static int PlateWidth(SKBitmap picture) => picture.Width * 7 / 4 + 3 * Gap;

    private static void DrawPlate(SKCanvas canvas, SKBitmap picture, int x, int y, SKColor ground)
    {
        using var paint = new SKPaint { Color = ground };
        canvas.DrawRect(x, y, PlateWidth(picture), picture.Height + Gap, paint);
        x += Gap / 2;
        foreach (int zoom in (int[])[4, 2, 1])
        {
            using var sized = Bitmaps.Shrink(picture, zoom);
            canvas.DrawBitmap(sized, x, y + Gap / 2, SKSamplingOptions.Default);
            x += sized.Width + Gap;
        }
    }

    private static IEnumerable<string> ColoursOf(string path) =>
        Colour().Matches(File.ReadAllText(path)).Select(m => m.Value.ToUpperInvariant());

    [GeneratedRegex("#[0-9A-Fa-f]{6}")]
    private static partial Regex Colour();
}
