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
