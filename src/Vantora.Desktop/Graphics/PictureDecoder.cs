using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Raylib_cs;
using Vantora.Platform;

namespace Vantora.Desktop;

/// <summary>Turns picture files into pixels. Needs no window and works on any thread.</summary>
internal static unsafe class PictureDecoder
{
    private const int LargestSide = 4096;
    private static ReadOnlySpan<byte> PngStart => [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    public static Pixels? Decode(ReadOnlySpan<byte> file)
    {
        if (!HasSoundSize(file))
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

    /// <summary>Reads the size that the file claims, before anything is allocated for it.</summary>
    private static bool HasSoundSize(ReadOnlySpan<byte> file)
    {
        if (file.Length < 33 || !file.StartsWith(PngStart))
            return false;
        uint width = BinaryPrimitives.ReadUInt32BigEndian(file[16..]), height = BinaryPrimitives.ReadUInt32BigEndian(file[20..]);
        return width is > 0 and <= LargestSide && height is > 0 and <= LargestSide;
    }
}
