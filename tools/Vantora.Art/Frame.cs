using SkiaSharp;

namespace Vantora.Art;

/// <summary>One frame of a sheet, trimmed to whole canvas units. X, Y: its upper left corner seen from the anchor, in canvas units.</summary>
internal sealed record Frame(SKBitmap Bitmap, int X, int Y) : IDisposable
{
    /// <summary>In canvas units.</summary>
    public SKSizeI Size => new(Bitmap.Width / Drawing.Scale, Bitmap.Height / Drawing.Scale);

    public void Dispose() => Bitmap.Dispose();

    public static List<Frame> Cut(Drawing drawing)
    {
        using var sheet = drawing.Render();
        return Cut(drawing, sheet);
    }

    public static List<Frame> Cut(Drawing drawing, SKBitmap sheet)
    {
        var anchor = drawing.Anchor;
        var frames = new List<Frame>();
        foreach (var cell in Cells(drawing, sheet))
        {
            var used = UsedUnits(sheet, cell);
            int left = cell.Left + used.Left * Drawing.Scale, top = used.Top * Drawing.Scale;
            var area = new SKRectI(left, top, left + used.Width * Drawing.Scale, top + used.Height * Drawing.Scale);
            frames.Add(new Frame(Bitmaps.Part(sheet, area), used.Left - anchor.X, used.Top - anchor.Y));
        }

        return frames;
    }

    public static List<SKBitmap> Whole(Drawing drawing)
    {
        using var sheet = drawing.Render();
        return [.. Cells(drawing, sheet).Select(cell => Bitmaps.Part(sheet, cell))];
    }

    /// <summary>The cells of a sheet below each other, which is how the game reads a strip.</summary>
    public static SKBitmap Stack(Drawing drawing)
    {
        using var sheet = drawing.Render();
        var cells = Cells(drawing, sheet).ToArray();
        var strip = Bitmaps.Blank(cells[0].Width, sheet.Height * cells.Length);
        using var canvas = new SKCanvas(strip);
        for (int i = 0; i < cells.Length; i++)
        {
            using var cell = Bitmaps.Part(sheet, cells[i]);
            canvas.DrawBitmap(cell, 0, i * sheet.Height, SKSamplingOptions.Default);
        }

        return strip;
    }

    private static IEnumerable<SKRectI> Cells(Drawing drawing, SKBitmap sheet)
    {
        int width = drawing.CellWidth * Drawing.Scale ?? sheet.Width;
        for (int x = 0; x + width <= sheet.Width; x += width)
            yield return new SKRectI(x, 0, x + width, sheet.Height);
    }

    private static SKRectI UsedUnits(SKBitmap sheet, SKRectI cell)
    {
        var pixels = sheet.Pixels;
        int left = int.MaxValue, top = int.MaxValue, right = 0, bottom = 0;
        for (int y = 0; y < sheet.Height; y++)
        {
            for (int x = cell.Left; x < cell.Right; x++)
            {
                if (pixels[y * sheet.Width + x].Alpha == 0)
                    continue;
                int unitX = (x - cell.Left) / Drawing.Scale, unitY = y / Drawing.Scale;
                left = Math.Min(left, unitX);
                right = Math.Max(right, unitX + 1);
                top = Math.Min(top, unitY);
                bottom = Math.Max(bottom, unitY + 1);
            }
        }

        return right == 0 ? new SKRectI(0, 0, 1, 1) : new SKRectI(left, top, right, bottom);
    }
}
