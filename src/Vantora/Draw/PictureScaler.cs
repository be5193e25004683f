using System.Numerics;
using Vantora.Platform;

namespace Vantora.Draw;

/// <summary>Makes pictures smaller: each new pixel is the average of the area that it covers, transparent parts weighing nothing.</summary>
internal static class PictureScaler
{
    public static Pixels Scale(Pixels source, int width, int height)
    {
        width = Math.Max(1, width);
        height = Math.Max(1, height);
        int whole = source.Width / width;
        if (whole * width == source.Width && whole * height == source.Height)
            return ShrinkByWhole(source, whole, width, height);
        var pixels = new Vector4[source.Width * source.Height];
        for (int i = 0; i < pixels.Length; i++)
        {
            var data = source.Data.AsSpan(i * 4, 4);
            pixels[i] = new Vector4(data[0] * data[3], data[1] * data[3], data[2] * data[3], data[3]);
        }

        pixels = Shrink(pixels, source.Width, width, lines: source.Height, step: 1, lineStep: source.Width, newStep: 1, newLineStep: width);
        pixels = Shrink(pixels, source.Height, height, lines: width, step: width, lineStep: 1, newStep: width, newLineStep: 1);

        var result = new Pixels(width, height);
        for (int i = 0; i < pixels.Length; i++)
        {
            var pixel = pixels[i];
            if (pixel.W <= 0)
                continue;
            var data = result.Data.AsSpan(i * 4, 4);
            for (int channel = 0; channel < 3; channel++)
                data[channel] = (byte)Math.Min(255, pixel[channel] / pixel.W + 0.5f);
            data[3] = (byte)Math.Min(255, pixel.W + 0.5f);
        }

        return result;
    }

    /// <summary>The same for pixels that cover whole ones: most pictures, and several times faster.</summary>
    private static Pixels ShrinkByWhole(Pixels source, int factor, int width, int height)
    {
        var result = new Pixels(width, height);
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                int red = 0, green = 0, blue = 0, alpha = 0;
                for (int row = 0; row < factor; row++)
                {
                    var covered = source.Data.AsSpan(((y * factor + row) * source.Width + x * factor) * 4, factor * 4);
                    for (int i = 0; i < covered.Length; i += 4)
                    {
                        int weight = covered[i + 3];
                        red += covered[i] * weight;
                        green += covered[i + 1] * weight;
                        blue += covered[i + 2] * weight;
                        alpha += weight;
                    }
                }

                if (alpha == 0)
                    continue;
                var data = result.Data.AsSpan((y * width + x) * 4, 4);
                (data[0], data[1], data[2]) = ((byte)((red + alpha / 2) / alpha), (byte)((green + alpha / 2) / alpha), (byte)((blue + alpha / 2) / alpha));
                data[3] = (byte)((alpha + factor * factor / 2) / (factor * factor));
            }
        }

        return result;
    }

    /// <summary>Averages along one axis; the steps say how far apart neighbours and lines lie.</summary>
    private static Vector4[] Shrink(Vector4[] from, int length, int newLength, int lines, int step, int lineStep, int newStep, int newLineStep)
    {
        var to = new Vector4[newLength * lines];
        float ratio = (float)length / newLength;
        for (int i = 0; i < newLength; i++)
        {
            float start = i * ratio, end = Math.Min(length, start + ratio);
            for (int line = 0; line < lines; line++)
            {
                var sum = Vector4.Zero;
                for (int at = (int)start; at < end; at++)
                    sum += from[line * lineStep + at * step] * (Math.Min(end, at + 1) - Math.Max(start, at));
                to[line * newLineStep + i * newStep] = sum / ratio;
            }
        }

        return to;
    }
}
