using Raylib_cs;

namespace Vantora.Desktop;

/// <summary>
/// A texture as the card has it, with one picture or many. While each texel meets one pixel, reading it texel by texel gives the
/// same picture as blending neighbours, for a third less work where the processor draws.
/// </summary>
internal sealed class Sheet
{
    private readonly Texture2D _texture;

    public Sheet(uint id, int width, int height)
    {
        _texture = new Texture2D { Id = id, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        Raylib.SetTextureWrap(_texture, TextureWrap.Clamp); // nothing from the other side at the edges
    }

    public uint Id => _texture.Id;

    /// <summary>Blends neighbouring texels, for pictures that are stretched or magnified.</summary>
    public bool IsSmooth
    {
        get;
        set
        {
            field = value;
            Raylib.SetTextureFilter(_texture, value ? TextureFilter.Bilinear : TextureFilter.Point);
        }
    }
}
