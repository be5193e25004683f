using Vantora.Platform;

namespace Vantora.Desktop;

/// <summary>A picture on the graphics card: a region of an atlas page, or a texture of its own.</summary>
internal sealed class Texture(RaylibGraphics owner, Sheet sheet, int width, int height) : ITexture
{
    public Sheet Sheet { get; } = sheet;
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Where the picture starts in the card's texture, and the size of one texel there; both as fractions.</summary>
    public float StartU { get; init; }
    public float StartV { get; init; }
    public float TexelU { get; init; } = 1f / width;
    public float TexelV { get; init; } = 1f / height;

    /// <summary>The page that holds the picture, with its border's upper left corner there.</summary>
    public AtlasPage? Page { get; init; }
    public int PageX { get; init; }
    public int PageY { get; init; }

    public bool IsFreed { get; private set; }

    public void Dispose()
    {
        if (IsFreed)
            return;
        IsFreed = true;
        owner.FreeAfterFrame(this);
    }
}
