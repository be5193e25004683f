using System.Buffers.Binary;
using System.IO.Compression;
using Vantora.Draw;

namespace Vantora.LocalServer.Pictures;

/// <summary>Pixels with red, green, blue and transparency, read from and written to PNG files of 8 bits a channel.</summary>
internal sealed class PngImage(int width, int height)
{
    private static readonly byte[] Signature = [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    public int Width => width;

    public int Height => height;

    /// <summary>Four bytes a pixel, row after row.</summary>
    public byte[] Pixels { get; } = new byte[width * height * 4];

    /// <summary>Width and height as the file's first bytes have them.</summary>
    public static (int Width, int Height) SizeOf(ReadOnlySpan<byte> file) =>
        file.Length >= 24 && file.StartsWith(Signature)
            ? (BinaryPrimitives.ReadInt32BigEndian(file[16..]), BinaryPrimitives.ReadInt32BigEndian(file[20..]))
            : throw new InvalidDataException("This is no PNG file.");

    public static PngImage Decode(byte[] file)
    {
        var (width, height) = SizeOf(file);
        if (file[24] != 8 || file[28] != 0)
            throw new InvalidDataException("Only PNG files with 8 bits a channel and without interlacing are read.");
        int colourType = file[25];
        byte[] palette = [], transparency = [];
        using var packed = new MemoryStream();
        for (int at = 8; at + 12 <= file.Length;)
        {
            int length = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(at));
            var body = file.AsSpan(at + 8, length);
            switch (BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(at + 4)))
            {
                case 0x49444154: packed.Write(body); break;              // IDAT
                case 0x504C5445: palette = body.ToArray(); break;        // PLTE
                case 0x74524E53: transparency = body.ToArray(); break;   // tRNS
            }

            at += length + 12;
        }

        int channels = colourType switch { 0 or 3 => 1, 2 => 3, 4 => 2, 6 => 4, _ => throw new InvalidDataException("An unknown kind of PNG file.") };
        int stride = width * channels;
        var rows = new byte[(stride + 1) * height];
        packed.Position = 0;
        using (var unpack = new ZLibStream(packed, CompressionMode.Decompress))
            unpack.ReadExactly(rows);
        var image = new PngImage(width, height);
        var above = new byte[stride];
        for (int y = 0; y < height; y++)
        {
            var row = rows.AsSpan(y * (stride + 1) + 1, stride);
            Unfilter(rows[y * (stride + 1)], row, above, channels);
            row.CopyTo(above);
            for (int x = 0; x < width; x++)
            {
                var pixel = row.Slice(x * channels, channels);
                var target = image.Pixels.AsSpan((y * width + x) * 4, 4);
                (target[0], target[1], target[2], target[3]) = colourType switch
                {
                    3 => (palette[pixel[0] * 3], palette[pixel[0] * 3 + 1], palette[pixel[0] * 3 + 2], pixel[0] < transparency.Length ? transparency[pixel[0]] : (byte)255),
                    0 => (pixel[0], pixel[0], pixel[0], (byte)255),
                    4 => (pixel[0], pixel[0], pixel[0], pixel[1]),
                    2 => (pixel[0], pixel[1], pixel[2], (byte)255),
                    _ => (pixel[0], pixel[1], pixel[2], pixel[3]),
                };
            }
        }

        return image;
    }

    public byte[] Encode() => PngFile.Encode(new Platform.Pixels(width, height, Pixels));

    /// <summary>Copies another picture to a place in this one; what lies outside is left out.</summary>
    public void Paste(PngImage other, int x, int y)
    {
        int columns = Math.Min(other.Width, width - x), lines = Math.Min(other.Height, height - y);
        for (int line = 0; line < lines; line++)
            other.Pixels.AsSpan(line * other.Width * 4, columns * 4).CopyTo(Pixels.AsSpan(((y + line) * width + x) * 4));
    }

    private static void Unfilter(byte filter, Span<byte> row, byte[] above, int channels)
    {
        for (int i = 0; i < row.Length; i++)
        {
            int left = i < channels ? 0 : row[i - channels], up = above[i], corner = i < channels ? 0 : above[i - channels];
            row[i] += filter switch
            {
                0 => 0,
                1 => (byte)left,
                2 => (byte)up,
                3 => (byte)((left + up) / 2),
                4 => (byte)Nearest(left, up, corner),
                _ => throw new InvalidDataException("An unknown filter in a PNG file."),
            };
        }
    }

    private static int Nearest(int left, int up, int corner)
    {
        int guess = left + up - corner;
        int toLeft = Math.Abs(guess - left), toUp = Math.Abs(guess - up), toCorner = Math.Abs(guess - corner);
        return toLeft <= toUp && toLeft <= toCorner ? left : toUp <= toCorner ? up : corner;
    }
}
