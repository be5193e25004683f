using System.Buffers;
using Raylib_cs;
using Vantora.Platform;

namespace Vantora.Desktop;

/// <summary>
/// A large texture that many pictures share, so that they are drawn in one go. Each picture has a border that repeats its edge:
/// magnified, it doesn't mix with its neighbours. The first region is white, for shapes.
/// </summary>
internal sealed unsafe class AtlasPage
{
    public const int Width = 1024, Height = 2048;
    public const int Border = 1;

    private readonly Sheet _sheet;
    private readonly ShelfPacker _packer = new(Width, Height);

    public AtlasPage(RaylibGraphics graphics)
    {
        _sheet = new Sheet(Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1), Width, Height);
        White = Add(graphics, new Pixels(1, 1, [255, 255, 255, 255]))!;
    }

    public Texture White { get; }

    /// <summary>Null when the page has no room for the picture.</summary>
    public Texture? Add(RaylibGraphics graphics, Pixels pixels)
    {
        int width = pixels.Width + 2 * Border, height = pixels.Height + 2 * Border;
        if (!_packer.TryPlace(width, height, out int x, out int y))
            return null;
        byte[] region = ArrayPool<byte>.Shared.Rent(width * height * 4);
        Premultiplied.Copy(pixels, region, Border);
        fixed (byte* data = region)
            Rlgl.UpdateTexture(_sheet.Id, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, data);
        ArrayPool<byte>.Shared.Return(region);
        return new Texture(graphics, _sheet, pixels.Width, pixels.Height)
        {
            Page = this,
            PageX = x,
            PageY = y,
            StartU = (x + Border) / (float)Width,
            StartV = (y + Border) / (float)Height,
            TexelU = 1f / Width,
            TexelV = 1f / Height,
        };
    }

    public void Remove(Texture texture) => _packer.Free(texture.PageX, texture.PageY, texture.Width + 2 * Border);
}
