using Vantora.Platform;

namespace Vantora.Draw;

/// <summary>A typeface and what is known of its letters: their exact widths, and their pictures in every size drawn so far.</summary>
internal sealed class Typeface(IMachine machine, string file)
{
    private readonly float[] _advances = new float[char.MaxValue + 1];
    private readonly Dictionary<(int Size, int Contour), Letters> _drawn = [];
    private IFontFace? _face;

    public float Ascent => Face.Ascent;
    public float Descent => Face.Descent;

    private IFontFace Face => _face ??= machine.Graphics.LoadFont(
        machine.ReadResource(file) ?? throw new FileNotFoundException("The program lacks one of its typefaces.", file));

    /// <summary>Width of a line for a size of 1.</summary>
    public float WidthOf(ReadOnlySpan<char> line)
    {
        float width = 0;
        foreach (char letter in line)
            width += Advance(letter);
        return width;
    }

    /// <summary>How far the pen moves after a letter, for a size of 1.</summary>
    public float Advance(char letter)
    {
        float known = _advances[letter];
        return known != 0 ? known - 1 : Measure(letter);
    }

    public Letters Drawn(int size, int contour)
    {
        if (!_drawn.TryGetValue((size, contour), out var letters))
            _drawn[(size, contour)] = letters = new Letters(machine.Graphics, Face, size, contour);
        return letters;
    }

    /// <summary>Widths are kept one higher, so that 0 means a letter that was never asked for.</summary>
    private float Measure(char letter)
    {
        float advance = char.IsLowSurrogate(letter) ? 0 : Face.Advance(letter);
        _advances[letter] = advance + 1;
        return advance;
    }
}

/// <summary>The letters of one typeface in one size, drawn when they first appear.</summary>
internal sealed class Letters(IGraphics graphics, IFontFace face, int size, int contour)
{
    /// <summary>Smaller letters are drawn at quarters of a pixel; larger ones look even on whole pixels.</summary>
    private const int SizeForWholePixels = 24;
    private const int LettersInPage = 128;

    private readonly Letter?[]?[] _pages = new Letter?[]?[(char.MaxValue + 1) / LettersInPage];

    /// <summary>The letter's picture for a pen at <paramref name="x"/>, and the pixel column where the pen then is.</summary>
    public Letter At(char letter, float x, out int column)
    {
        int quarters = size < SizeForWholePixels ? (int)MathF.Floor(x * 4 + 0.5f) : (int)MathF.Floor(x + 0.5f) * 4;
        column = quarters >> 2;
        int shift = quarters & 3;
        var page = _pages[letter / LettersInPage] ??= new Letter?[LettersInPage * 4];
        return page[letter % LettersInPage * 4 + shift] ??= Draw(letter, shift);
    }

    private Letter Draw(char letter, int shift) =>
        !char.IsLowSurrogate(letter) && face.Rasterise(letter, size, shift, contour) is { } glyph
            ? new Letter(graphics.CreateTexture(glyph.Pixels), glyph.Left, glyph.Top)
            : Letter.Blank;
}

/// <summary>A drawn letter; its upper left corner lies at (<paramref name="Left"/>, <paramref name="Top"/>) from the pen on the baseline.</summary>
internal sealed record Letter(ITexture? Texture, int Left, int Top)
{
    public static readonly Letter Blank = new(null, 0, 0);
}
