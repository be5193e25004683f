using SkiaSharp;

namespace Vantora.Art;

/// <summary>A program's icon for Windows: one file with the same square picture in several sizes.</summary>
internal static class IconFile
{
    private const int HeaderLength = 6;
    private const int EntryLength = 16;

    public static void Save(SKBitmap picture, int[] sizes, string path)
    {
        byte[][] files = Array.ConvertAll(sizes, size =>
        {
            using var sized = Bitmaps.Shrink(picture, size, size, (float)picture.Width / size);
            return Bitmaps.Encode(sized);
        });
        using var icon = new BinaryWriter(File.Create(path));
        foreach (int value in (int[])[0, 1, files.Length])
            icon.Write((ushort)value);
        int offset = HeaderLength + files.Length * EntryLength;
        for (int i = 0; i < files.Length; i++)
        {
            icon.Write((byte)sizes[i]);   // 0 stands for 256
            icon.Write((byte)sizes[i]);
            icon.Write((ushort)0);
            icon.Write((ushort)1);
            icon.Write((ushort)32);
            icon.Write(files[i].Length);
            icon.Write(offset);
            offset += files[i].Length;
        }

        foreach (byte[] file in files)
            icon.Write(file);
    }
}
