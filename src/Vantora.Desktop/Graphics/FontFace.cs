using System.Globalization;
using Raylib_cs;
using Vantora.Platform;

namespace Vantora.Desktop;

/// <summary>
/// Letters are drawn several times larger and averaged down on a grid that starts at the pen, which keeps small Vietnamese
/// text with its tone marks readable. Needs no window.
/// </summary>
internal sealed unsafe class FontFace(byte[] file) : IFontFace
{
    /// <summary>All letters that Vietnamese needs lie below this.</summary>
    private const int Remembered = 0x2100;

    /// <summary>Stands for a sign that the font lacks, such as a smiling face.</summary>
    private const int StandIn = '•';

    private const int SmallSize = 14;
    private static readonly byte[] Strengthened = [.. Enumerable.Range(0, 256).Select(c => (byte)Math.Round(255 * Math.Pow(c / 255.0, 1 / 1.3)))];

    private readonly FontTables _tables = new(file);
    private float[]? _advances;

    public float Ascent => (float)_tables.Ascent / _tables.UnitsPerEm;
    public float Descent => (float)_tables.Descent / _tables.UnitsPerEm;

    public float Advance(int codePoint)
    {
        _advances ??= [.. Enumerable.Range(0, Remembered).Select(ExactAdvance)];
        return (uint)codePoint < Remembered ? _advances[codePoint] : ExactAdvance(codePoint);
    }

    public Glyph? Rasterise(int codePoint, int size, int shift, int contour)
    {
        if (Known(codePoint) is not { } known)
            return null;
        codePoint = known;
        bool isSmall = size < SmallSize;
        int factor = isSmall ? 8 : 4;
        int lineHeight = _tables.Ascent + _tables.Descent;
        int largeSize = (int)MathF.Round((float)factor * size * lineHeight / _tables.UnitsPerEm);
        GlyphInfo* large;
        fixed (byte* data = file)
            large = Raylib.LoadFontData(data, file.Length, largeSize, &codePoint, 1, FontType.Default);
        if (large == null)
            return null;
        try
        {
            if (large->Image.Data == null || large->Image.Width == 0 || codePoint == ' ')
                return null;
            int baseline = (int)(_tables.Ascent * ((float)largeSize / lineHeight));
            return Reduce(large->Image, large->OffsetX + shift * factor / 4, large->OffsetY - baseline, factor, contour, isSmall);
        }
        finally
        {
            Raylib.UnloadFontData(large, 1);
        }
    }

    private float ExactAdvance(int codePoint) => Known(codePoint) is { } known ? (float)_tables.Advance(known) / _tables.UnitsPerEm : 0;

    /// <summary>What is drawn for a character; null for one that has no shape in any font.</summary>
    private int? Known(int codePoint) => _tables.GlyphOf(codePoint) != 0 ? codePoint : CharUnicodeInfo.GetUnicodeCategory(codePoint) switch
    {
        UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark => null,
        UnicodeCategory.SpaceSeparator => ' ',
        _ => StandIn,
    };

    /// <param name="letter">The large letter, one byte a pixel.</param>
    /// <param name="left">Its place from the pen, in its own pixels.</param>
    /// <param name="top">Its place from the baseline, in its own pixels.</param>
    private static Glyph Reduce(Image letter, int left, int top, int factor, int contour, bool strengthen)
    {
        int firstX = (int)MathF.Floor((float)left / factor) - contour, firstY = (int)MathF.Floor((float)top / factor) - contour;
        int width = (left + letter.Width + factor - 1) / factor + contour - firstX + 1, height = (top + letter.Height + factor - 1) / factor + contour - firstY + 1;
        int[] sums = new int[width * height];
        byte* source = (byte*)letter.Data;
        for (int y = 0; y < letter.Height; y++)
        {
            int row = ((top + y - firstY * factor) / factor) * width;
            for (int x = 0; x < letter.Width; x++)
                sums[row + (left + x - firstX * factor) / factor] += *source++;
        }

        byte[] coverage = new byte[width * height];
        for (int i = 0; i < sums.Length; i++)
        {
            int average = sums[i] / (factor * factor);
            coverage[i] = strengthen ? Strengthened[average] : (byte)average;
        }

        for (int i = 0; i < contour; i++)
            coverage = Widened(coverage, width, height, withCorners: i % 2 == 0);
        var pixels = new Pixels(width, height);
        Array.Fill(pixels.Data, (byte)255);
        for (int i = 0; i < coverage.Length; i++)
            pixels.Data[i * 4 + 3] = coverage[i];
        return new Glyph(pixels, firstX, firstY);
    }

    /// <summary>Each pixel becomes as strong as the strongest of its neighbours. With and without corners in turn, contours stay round.</summary>
    private static byte[] Widened(byte[] coverage, int width, int height, bool withCorners)
    {
        byte[] wide = new byte[coverage.Length];
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                byte strongest = 0;
                for (int ny = Math.Max(0, y - 1); ny <= Math.Min(height - 1, y + 1); ny++)
                {
                    for (int nx = Math.Max(0, x - 1); nx <= Math.Min(width - 1, x + 1); nx++)
                    {
                        if (withCorners || nx == x || ny == y)
                            strongest = Math.Max(strongest, coverage[ny * width + nx]);
                    }
                }

                wide[y * width + x] = strongest;
            }
        }

        return wide;
    }
}
