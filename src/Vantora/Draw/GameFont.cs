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
    public int Height => throw new NotImplementedException();

    public int WidthOf(string text) => throw new NotImplementedException();

    /// <summary>Breaks a text at spaces into lines no wider than the given width.</summary>
    public List<string> SplitToLines(string text, int maxWidth) => throw new NotImplementedException();

    public void DrawString(DrawContext g, string text, int x, int y, TextAlign align) => throw new NotImplementedException();

    /// <summary>Writes with a shadow one unit below, in another font's colour.</summary>
    public void DrawStringShadow(DrawContext g, string text, int x, int y, TextAlign align, GameFont shadow) => throw new NotImplementedException();

    /// <summary>Writes with a contour in another font's colour.</summary>
    public void DrawStringOutline(DrawContext g, string text, int x, int y, TextAlign align, GameFont contour) => throw new NotImplementedException();
}
