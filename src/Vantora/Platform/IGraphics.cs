namespace Vantora.Platform;

/// <summary>
/// Pictures and quads in screen pixels, origin at the upper left. Everything on screen is made of textured quads:
/// pictures, letters and, from <see cref="White"/>, shapes. Quads appear in the order in which they were drawn.
/// </summary>
internal interface IGraphics
{
    int Width { get; }
    int Height { get; }

    /// <summary>A texture whose every texel is white.</summary>
    ITexture White { get; }

    /// <summary>Decodes a PNG; null when the bytes are no picture or claim more than 4096 pixels a side. Works on any thread.</summary>
    Pixels? Decode(ReadOnlySpan<byte> file);

    ITexture CreateTexture(Pixels pixels);

    Pixels ReadPixels(ITexture texture);

    /// <summary>Corners in the order upper left, lower left, lower right, upper right of the untransformed quad.</summary>
    void DrawQuad(ITexture texture, in Vertex a, in Vertex b, in Vertex c, in Vertex d);

    /// <summary>Cuts everything drawn until <see cref="EndScissor"/>. It splits the batch: only for what can't be cut by arithmetic.</summary>
    void BeginScissor(int x, int y, int width, int height);

    void EndScissor();

    IFontFace LoadFont(byte[] file);
}

/// <summary>A picture held by the graphics card. Disposing frees it; quads already drawn with it stay valid.</summary>
internal interface ITexture : IDisposable
{
    int Width { get; }
    int Height { get; }
}

/// <summary>One corner of a quad: a place on the screen, a place in the texture (both in pixels) and a straight-alpha tint.</summary>
internal readonly record struct Vertex(float X, float Y, float U, float V, Colour Tint);

/// <summary>A colour with straight alpha, one byte a channel.</summary>
internal readonly record struct Colour(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Colour White = new(255, 255, 255);
    public static readonly Colour Black = new(0, 0, 0);

    /// <summary>From 0xRRGGBB.</summary>
    public static Colour Rgb(int rgb, byte alpha = 255) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, alpha);

    public Colour WithAlpha(byte alpha) => this with { A = alpha };
}

/// <summary>A picture in memory: rows from the top, four bytes a pixel (red, green, blue, straight alpha).</summary>
internal sealed class Pixels(int width, int height, byte[] data)
{
    public Pixels(int width, int height) : this(width, height, new byte[width * height * 4])
    {
    }

    public int Width { get; } = width;
    public int Height { get; } = height;
    public byte[] Data { get; } = data;
}

/// <summary>A typeface. Sizes are pixels per em; all measures are exact, not rounded.</summary>
internal interface IFontFace
{
    /// <summary>Height of the tallest letter above the baseline, for a size of 1.</summary>
    float Ascent { get; }

    /// <summary>Depth below the baseline, positive, for a size of 1.</summary>
    float Descent { get; }

    /// <summary>How far the pen moves after the letter, for a size of 1.</summary>
    float Advance(int codePoint);

    /// <summary>
    /// Draws one letter as white pixels. <paramref name="shift"/> (0 to 3) moves it right by quarters of a pixel;
    /// <paramref name="contour"/> widens it by that many pixels on every side, for an outline drawn below it.
    /// Null when the letter has no visible shape.
    /// </summary>
    Glyph? Rasterise(int codePoint, int size, int shift, int contour);
}

/// <summary>A drawn letter; its upper left corner lies at (<paramref name="Left"/>, <paramref name="Top"/>) from the pen on the baseline.</summary>
internal sealed record Glyph(Pixels Pixels, int Left, int Top);
