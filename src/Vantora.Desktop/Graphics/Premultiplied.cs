using Vantora.Platform;

namespace Vantora.Desktop;

/// <summary>The card's form of colours: multiplied by their alpha, so that magnified edges have no dark fringe.</summary>
internal static class Premultiplied
{
    /// <summary>Copies a picture and repeats its edge as a border of the given width.</summary>
    public static void Copy(Pixels from, Span<byte> to, int border)
    {
        int width = from.Width + 2 * border, height = from.Height + 2 * border;
        for (int y = 0; y < height; y++)
        {
            int row = Math.Clamp(y - border, 0, from.Height - 1) * from.Width;
            for (int x = 0; x < width; x++)
            {
                var source = from.Data.AsSpan((row + Math.Clamp(x - border, 0, from.Width - 1)) * 4, 4);
                var target = to.Slice((y * width + x) * 4, 4);
                byte alpha = source[3];
                target[0] = Multiply(source[0], alpha);
                target[1] = Multiply(source[1], alpha);
                target[2] = Multiply(source[2], alpha);
                target[3] = alpha;
            }
        }
    }

    /// <summary>Back to straight alpha, in place.</summary>
    public static void Undo(Span<byte> colours)
    {
        for (int i = 0; i < colours.Length; i += 4)
        {
            int alpha = colours[i + 3];
            if (alpha is 0 or 255)
                continue;
            for (int channel = i; channel < i + 3; channel++)
                colours[channel] = (byte)Math.Min(255, (colours[channel] * 255 + alpha / 2) / alpha);
        }
    }

    public static byte Multiply(byte colour, byte alpha) => (byte)((colour * alpha + 127) / 255);
}
