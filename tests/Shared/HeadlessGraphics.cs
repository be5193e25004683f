using System.Collections.Concurrent;
using Vantora.Desktop;
using Vantora.Platform;

namespace Vantora.Tests.Shared;

/// <summary>Remembers each quad in place of drawing it. Wrong use, such as a freed texture, fails at once.</summary>
internal sealed class HeadlessGraphics(int width, int height) : IGraphics
{
    /// <summary>Most tests need the same pictures, and decoding them would take a quarter of their time.</summary>
    private static readonly ConcurrentDictionary<(int Length, int Hash), Pixels?> Decoded = [];

    private readonly Dictionary<Pixels, DrawnLetter> _letters = [];
    private (int X, int Y, int Width, int Height)? _scissor;

    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Everything drawn since the test last cleared the list, in order.</summary>
    public List<DrawnQuad> Quads { get; } = [];

    /// <summary>Textures made and not freed yet, without <see cref="White"/>.</summary>
    public List<HeadlessTexture> Textures { get; } = [];

    public ITexture White { get; } = new HeadlessTexture(new Pixels(1, 1, [255, 255, 255, 255]), null);

    /// <summary>What was drawn with this texture.</summary>
    public IEnumerable<DrawnQuad> QuadsOf(ITexture texture) => Quads.Where(quad => quad.Texture == texture);

    public Pixels? Decode(ReadOnlySpan<byte> file)
    {
        var hash = new HashCode();
        hash.AddBytes(file);
        var key = (file.Length, hash.ToHashCode());
        if (!Decoded.TryGetValue(key, out var pixels))
            Decoded[key] = pixels = PictureDecoder.Decode(file);
        return pixels;
    }

    public ITexture CreateTexture(Pixels pixels)
    {
        var texture = new HeadlessTexture(pixels, Textures) { Letter = _letters.GetValueOrDefault(pixels) };
        Textures.Add(texture);
        return texture;
    }

    public Pixels ReadPixels(ITexture texture) => Living(texture).Pixels;

    public void DrawQuad(ITexture texture, in Vertex a, in Vertex b, in Vertex c, in Vertex d) =>
        Quads.Add(new DrawnQuad(Living(texture), a, b, c, d, _scissor));

    public void BeginScissor(int x, int y, int width, int height)
    {
        if (_scissor is not null)
            throw new InvalidOperationException("A scissor is open already.");
        _scissor = (x, y, width, height);
    }

    public void EndScissor() => _scissor = _scissor is null ? throw new InvalidOperationException("No scissor is open.") : null;

    public IFontFace LoadFont(byte[] file) => new FixedFont(_letters);

    private static HeadlessTexture Living(ITexture texture) =>
        texture is HeadlessTexture { IsFreed: false } living ? living : throw new ObjectDisposedException(nameof(texture));
}

internal sealed class HeadlessTexture(Pixels pixels, List<HeadlessTexture>? owner) : ITexture
{
    /// <summary>What a player reads there, if it is a letter and no outline of one.</summary>
    public DrawnLetter? Letter { get; init; }
    public Pixels Pixels { get; } = pixels;
    public int Width => Pixels.Width;
    public int Height => Pixels.Height;
    public bool IsFreed { get; private set; }

    public void Dispose()
    {
        IsFreed = true;
        owner?.Remove(this);
    }
}

/// <param name="Sign">The letter.</param>
/// <param name="Size">Pixels per em.</param>
internal sealed record DrawnLetter(char Sign, int Size);

/// <summary>One quad as it was drawn: corners in the order upper left, lower left, lower right, upper right.</summary>
internal readonly record struct DrawnQuad(
    HeadlessTexture Texture, Vertex A, Vertex B, Vertex C, Vertex D, (int X, int Y, int Width, int Height)? Scissor)
{
    public float Left => Math.Min(Math.Min(A.X, B.X), Math.Min(C.X, D.X));
    public float Top => Math.Min(Math.Min(A.Y, B.Y), Math.Min(C.Y, D.Y));
    public float Right => Math.Max(Math.Max(A.X, B.X), Math.Max(C.X, D.X));
    public float Bottom => Math.Max(Math.Max(A.Y, B.Y), Math.Max(C.Y, D.Y));
    public float Width => Right - Left;
    public float Height => Bottom - Top;
    public Colour Tint => A.Tint;
}

/// <summary>A typeface whose every letter is half as wide as its size and drawn as a full box.</summary>
/// <param name="letters">Takes the letter that each picture stands for.</param>
internal sealed class FixedFont(Dictionary<Pixels, DrawnLetter> letters) : IFontFace
{
    public float Ascent => 0.8f;
    public float Descent => 0.2f;

    public float Advance(int codePoint) => 0.5f;

    public Glyph? Rasterise(int codePoint, int size, int shift, int contour)
    {
        if (codePoint == ' ')
            return null;
        var pixels = new Pixels(size / 2 + 2 * contour, (int)(size * Ascent) + 2 * contour);
        Array.Fill(pixels.Data, (byte)255);
        if (contour == 0)
            letters[pixels] = new DrawnLetter((char)codePoint, size);
        return new Glyph(pixels, -contour, -(int)(size * Ascent) - contour);
    }
}
