using Raylib_cs;
using Vantora.Desktop;
using Vantora.Platform;

namespace Vantora.Tests.Desktop;

public sealed class FontFaceTests
{
    private static readonly byte[] File = System.IO.File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "res/fonts/BeVietnamPro-Medium.ttf"));
    private static readonly FontFace Face = new(File);

    [Theory]
    [InlineData(9)]
    [InlineData(22)]
    public void Letters_stand_on_the_baseline_and_marks_rise_above_capitals(int size)
    {
        var plain = Face.Rasterise('E', size, 0, 0)!;
        var marked = Face.Rasterise('Ế', size, 0, 0)!;
        Assert.Equal(0, LowestInk(plain));
        Assert.Equal(0, LowestInk(marked));
        Assert.True(HighestInk(marked) < HighestInk(plain) - size / 6);
    }

    [Theory]
    [InlineData(9)]
    [InlineData(22)]
    public void Four_quarter_shifts_are_one_pixel(int size)
    {
        double first = MiddleOfInk(Face.Rasterise('n', size, 0, 0)!);
        for (int shift = 1; shift < 4; shift++)
            Assert.Equal(first + shift / 4.0, MiddleOfInk(Face.Rasterise('n', size, shift, 0)!), 0.08);
    }

    [Fact]
    public void A_contour_surrounds_the_letter()
    {
        var letter = Face.Rasterise('o', 16, 0, 0)!;
        var contour = Face.Rasterise('o', 16, 0, 1)!;
        Assert.Equal(HighestInk(letter) - 1, HighestInk(contour));
        Assert.Equal(LowestInk(letter) + 1, LowestInk(contour));
    }

    /// <summary>The library cuts its advances to whole pixels; in a huge size that no longer matters.</summary>
    [Fact]
    public unsafe void Advances_are_those_of_the_font()
    {
        const int LineHeight = 4000;
        int[] characters = [.. "eếmĐi.₫Ữ".Select(character => (int)character)];
        fixed (byte* file = File)
        fixed (int* first = characters)
        {
            var glyphs = Raylib.LoadFontData(file, File.Length, LineHeight, first, characters.Length, FontType.Default);
            for (int i = 0; i < characters.Length; i++)
                Assert.Equal(glyphs[i].AdvanceX / (LineHeight / (Face.Ascent + Face.Descent)), Face.Advance(characters[i]), 0.001f);
            Raylib.UnloadFontData(glyphs, characters.Length);
        }
    }

    [Fact]
    public void A_blank_has_no_shape() => Assert.Null(Face.Rasterise(' ', 12, 0, 0));

    [Fact]
    public void A_sign_that_the_font_lacks_is_seen_and_what_only_joins_signs_is_not()
    {
        Assert.NotNull(Face.Rasterise("😀"[0], 12, 0, 0));
        Assert.NotNull(Face.Rasterise('王', 12, 0, 0));
        Assert.Equal(0, Face.Advance('\u200D'));
    }

    /// <summary>Rows below the baseline that hold ink, counted from it; 0 when the letter stands on it.</summary>
    private static int LowestInk(Glyph glyph) => glyph.Top + Rows(glyph).Last() + 1;

    private static int HighestInk(Glyph glyph) => glyph.Top + Rows(glyph).First();

    private static IEnumerable<int> Rows(Glyph glyph) =>
        Enumerable.Range(0, glyph.Pixels.Height).Where(y => Enumerable.Range(0, glyph.Pixels.Width).Any(x => Ink(glyph, x, y) > 60));

    private static double MiddleOfInk(Glyph glyph)
    {
        double sum = 0, weight = 0;
        for (int y = 0; y < glyph.Pixels.Height; y++)
        {
            for (int x = 0; x < glyph.Pixels.Width; x++)
            {
                // Small letters are drawn stronger than their coverage; undo it, so that the middle is true.
                double ink = Math.Pow(Ink(glyph, x, y) / 255.0, glyph.Pixels.Height < 14 ? 1.3 : 1);
                sum += ink * (glyph.Left + x);
                weight += ink;
            }
        }

        return sum / weight;
    }

    private static int Ink(Glyph glyph, int x, int y) => glyph.Pixels.Data[(y * glyph.Pixels.Width + x) * 4 + 3];
}
