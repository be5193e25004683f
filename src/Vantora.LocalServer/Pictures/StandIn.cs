namespace Vantora.LocalServer.Pictures;

/// <summary>A plain disc in a colour of its own for everything that has no picture yet, so that the game stays playable.</summary>
internal static class StandIn
{
    private static readonly (byte Red, byte Green, byte Blue)[] Colours =
        [(0x3F, 0xAE, 0x8C), (0xF7, 0xC0, 0x4A), (0xC5, 0x36, 0x2F), (0x3B, 0x8F, 0xD9), (0x9A, 0x6B, 0xE8), (0xF3, 0xA6, 0xB4), (0xA0, 0x6F, 0x4C)];

    public static byte[] Draw(string name, int zoom)
    {
        int size = (name.StartsWith("mob/", StringComparison.Ordinal) ? 36 : 16) * zoom;
        var colour = Colours[name.Sum(c => c) % Colours.Length];
        var image = new PngImage(size, size);
        double centre = (size - 1) / 2.0, radius = size / 2.0 - 1;
        for (int y = 0; y < size; y++)
        {
            for (int x = 0; x < size; x++)
            {
                double distance = Math.Sqrt((x - centre) * (x - centre) + (y - centre) * (y - centre));
                if (distance > radius)
                    continue;
                var pixel = image.Pixels.AsSpan((y * size + x) * 4, 4);
                bool isEdge = distance > radius - zoom;
                (pixel[0], pixel[1], pixel[2]) = isEdge ? ((byte)0x1C, (byte)0x20, (byte)0x30) : colour;
                pixel[3] = 255;
            }
        }

        return image.Encode();
    }
}
