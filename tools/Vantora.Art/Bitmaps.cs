using SkiaSharp;

namespace Vantora.Art;

internal static class Bitmaps
{
    private static readonly SKPngEncoderOptions SmallPng = new(SKPngEncoderFilterFlags.AllFilters, 9);

    public static SKBitmap Blank(int width, int height)
    {
        var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        return bitmap;
    }

    public static SKBitmap Part(SKBitmap source, SKRectI area)
    {
        var part = Blank(area.Width, area.Height);
        using var canvas = new SKCanvas(part);
        using var image = SKImage.FromBitmap(source);
        canvas.DrawImage(image, -area.Left, -area.Top, SKSamplingOptions.Default);
        return part;
    }

    /// <summary>From 4 pixels a canvas unit to fewer. Each new pixel is the mean of those that it covers, which keeps lines sharp.</summary>
    public static SKBitmap Shrink(SKBitmap source, int zoom)
    {
        if (zoom == Drawing.Scale)
            return source.Copy();
        return Shrink(source, Math.Max(1, source.Width * zoom / Drawing.Scale), Math.Max(1, source.Height * zoom / Drawing.Scale), (float)Drawing.Scale / zoom);
    }

    /// <param name="source">The larger picture.</param>
    /// <param name="width">Width of the new one.</param>
    /// <param name="height">Its height.</param>
    /// <param name="step">How many pixels become one, along each side.</param>
    public static SKBitmap Shrink(SKBitmap source, int width, int height, float step)
    {
        SKColor[] from = source.Pixels, to = new SKColor[width * height];
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
                to[y * width + x] = Mean(from, source.Width, source.Height, new SKRect(x * step, y * step, (x + 1) * step, (y + 1) * step));
        }

        var result = Blank(width, height);
        result.Pixels = to;
        return result;
    }

    public static void Save(SKBitmap bitmap, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllBytes(path, Encode(bitmap));
    }

    public static byte[] Encode(SKBitmap bitmap)
    {
        using var pixels = bitmap.PeekPixels();
        using var data = pixels?.Encode(SmallPng) ?? throw new InvalidOperationException("can't encode a picture");
        return data.ToArray();
    }

    private static SKColor Mean(SKColor[] pixels, int width, int height, SKRect area)
    {
        float alpha = 0, red = 0, green = 0, blue = 0, whole = 0;
        for (int y = (int)area.Top; y < area.Bottom && y < height; y++)
        {
            for (int x = (int)area.Left; x < area.Right && x < width; x++)
            {
                float share = (Math.Min(x + 1, area.Right) - Math.Max(x, area.Left)) * (Math.Min(y + 1, area.Bottom) - Math.Max(y, area.Top));
                var pixel = pixels[y * width + x];
                whole += share;
                share *= pixel.Alpha;
                alpha += share;
                red += share * pixel.Red;
                green += share * pixel.Green;
                blue += share * pixel.Blue;
            }
        }

        return alpha <= 0
            ? SKColors.Transparent
            : new SKColor(Rounded(red / alpha), Rounded(green / alpha), Rounded(blue / alpha), Rounded(alpha / whole));
    }

    private static byte Rounded(float value) => (byte)(value + .5f);
}
