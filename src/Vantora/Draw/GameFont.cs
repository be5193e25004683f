using Vantora.Platform;

namespace Vantora.Draw;

internal enum TextAlign
{
    Left,
    Right,
    Center,
}

/// <summary>One way to write: a typeface, a size and a colour. All measures count in canvas units.</summary>
internal sealed class GameFont
{
    private readonly Typeface _face;
    private readonly FontStyle _style;

    public GameFont(Typeface face, FontStyle style, int zoom)
    {
        _face = face;
        _style = style;
        Height = ((int)((face.Ascent + face.Descent) * style.Size * zoom) + 2) / zoom;
    }

    public int Height { get; }

    public int WidthOf(ReadOnlySpan<char> text) => (int)(_face.WidthOf(text) * _style.Size);

    /// <summary>As much of a text as has room in one line, with dots for the rest.</summary>
    public string Fit(string text, int maxWidth)
    {
        if (text.Length < 2 || WidthOf(text) <= maxWidth)
            return text;
        int fitting = 1, tooLong = text.Length;
        while (tooLong - fitting > 1)
        {
            int length = (fitting + tooLong) / 2;
            if (WidthOf(Cut(length)) <= maxWidth)
                fitting = length;
            else
                tooLong = length;
        }

        return Cut(fitting);

        string Cut(int length) => text[..length].TrimEnd(' ', '.') + "...";
    }

    /// <summary>As many lines as there is room for; dots stand for the rest.</summary>
    public List<string> FitLines(string text, int maxWidth, int most)
    {
        var lines = SplitToLines(text, maxWidth);
        if (lines.Count > most)
        {
            string rest = string.Join(' ', lines.Skip(most - 1).Select(static line => line.Trim()));
            lines.RemoveRange(most - 1, lines.Count - most + 1);
            lines.Add(Fit(rest, maxWidth));
        }

        for (int i = 0; i < lines.Count; i++)
            lines[i] = lines[i].Trim();
        return lines;
    }

    /// <summary>As few lines as have room, and the shortest that this takes: no word is left alone below the others.</summary>
    public List<string> SplitEvenly(string text, int maxWidth)
    {
        var lines = SplitToLines(text, maxWidth);
        int enough = maxWidth, tooLittle = text.Split(' ', '\n').Max(word => WidthOf(word)) - 1;
        while (enough - tooLittle > 1)
        {
            int width = (enough + tooLittle) / 2;
            if (SplitToLines(text, width) is var shorter && shorter.Count == lines.Count)
                (lines, enough) = (shorter, width);
            else
                tooLittle = width;
        }

        return lines;
    }

    /// <summary>Breaks a text at spaces into lines no wider than the given width.</summary>
    public List<string> SplitToLines(string text, int maxWidth)
    {
        var lines = new List<string>();
        int start = 0, space = -1;
        float width = 0;
        for (int i = 0; i < text.Length; i++)
        {
            char letter = text[i];
            if (letter is '\n' or '\b')
            {
                Break(end: i, next: i + 1);
                continue;
            }

            width += _face.Advance(letter);
            if (letter == ' ')
                space = i;
            if ((int)(width * _style.Size) <= maxWidth)
                continue;

            if (space >= 0)
                Break(end: space, next: space + 1);
            else if (i > start)
                Break(end: i, next: i);
            else
                Break(end: i + 1, next: i + 1);
            i = start - 1;
        }

        if (!text.AsSpan(start).Trim(' ').IsEmpty)
            lines.Add(text[start..]);
        return lines;

        void Break(int end, int next)
        {
            lines.Add(text[start..end]);
            start = next;
            space = -1;
            width = 0;
        }
    }

    public void DrawString(DrawContext g, ReadOnlySpan<char> text, int x, int y, TextAlign align) => Write(g, text, x, y, align, _style.Colour);

    /// <summary>Writes in another font's colour.</summary>
    public void DrawString(DrawContext g, ReadOnlySpan<char> text, int x, int y, TextAlign align, GameFont colour) =>
        Write(g, text, x, y, align, colour._style.LentColour);

    /// <summary>Writes with a shadow one unit below, in another font's colour.</summary>
    public void DrawStringShadow(DrawContext g, ReadOnlySpan<char> text, int x, int y, TextAlign align, GameFont shadow)
    {
        Write(g, text, x, y + 1, align, shadow._style.LentColour);
        Write(g, text, x, y, align, _style.Colour);
    }

    /// <summary>Writes with a contour in another font's colour. The large fonts keep the colour of their own contour; it only grows.</summary>
    public void DrawStringOutline(DrawContext g, ReadOnlySpan<char> text, int x, int y, TextAlign align, GameFont contour)
    {
        if (_style.Contour is { } own)
            Pass(g, text, x, y, align, 2, own);
        else
            Pass(g, text, x, y, align, 1, contour._style.LentColour);
        Write(g, text, x, y, align, _style.Colour);
    }

    private void Write(DrawContext g, ReadOnlySpan<char> text, int x, int y, TextAlign align, Colour colour)
    {
        if (_style.Contour is { } contour)
            Pass(g, text, x, y, align, 1, contour);
        Pass(g, text, x, y, align, 0, _style.Contour is null ? colour : _style.Colour);
    }

    /// <summary>All layouts count on text that starts one unit to the left and one below.</summary>
    private void Pass(DrawContext g, ReadOnlySpan<char> text, int x, int y, TextAlign align, int contour, Colour colour) =>
        g.DrawText(_face, _style.Size, text, x - 1, y + 1 - _style.Lift, align, contour, colour);
}

/// <summary>What a font looks like.</summary>
/// <param name="Size">Canvas units per em.</param>
/// <param name="Lift">How far above its place the text stands.</param>
/// <param name="Contour">Outline that belongs to the font itself.</param>
/// <param name="LentColour">Colour of another font's text, shadow or contour that is drawn "in this font's colour".</param>
internal sealed record FontStyle(int Size, int Lift, Colour Colour, Colour? Contour, Colour LentColour);
