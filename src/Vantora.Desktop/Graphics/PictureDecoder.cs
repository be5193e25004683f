using System.Runtime.InteropServices;
using Raylib_cs;
using Vantora.Draw;
using Vantora.Platform;

namespace Vantora.Desktop;

/// <summary>Turns picture files into pixels. Needs no window and works on any thread.</summary>
internal static unsafe class PictureDecoder
{
    private const int LargestSide = 4096;

    public static Pixels? Decode(ReadOnlySpan<byte> file)
    {
        if (PngFile.SizeOf(file) is not { Width: > 0 and <= LargestSide, Height: > 0 and <= LargestSide })
            return null;
        Image image;
        fixed (byte* bytes = file)
        fixed (byte* kind = ".png\0"u8)
            image = Raylib.LoadImageFromMemory((sbyte*)kind, bytes, file.Length);
        if (image.Data == null)
            return null;
        try
        {
            Raylib.ImageFormat(&image, PixelFormat.UncompressedR8G8B8A8);
            var pixels = new Pixels(image.Width, image.Height);
            Marshal.Copy((nint)image.Data, pixels.Data, 0, pixels.Data.Length);
            return pixels;
        }
        finally
        {
            Raylib.UnloadImage(image);
        }
    }
}
