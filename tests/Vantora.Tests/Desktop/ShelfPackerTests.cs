using Vantora.Desktop;

namespace Vantora.Tests.Desktop;

public sealed class ShelfPackerTests
{
    private const int Size = 512;

    /// <summary>Hours of play: pictures come and go in any order, and none may ever lie on another.</summary>
    [Fact]
    public void Rectangles_never_overlap_and_freed_room_is_used_again()
    {
        var packer = new ShelfPacker(Size, Size);
        var random = new Random(7);
        var placed = new List<(int X, int Y, int Width, int Height)>();
        bool[] taken = new bool[Size * Size];
        for (int step = 0; step < 20_000; step++)
        {
            if (placed.Count > 0 && random.Next(100) < 48)
            {
                int chosen = random.Next(placed.Count);
                Mark(placed[chosen], false);
                packer.Free(placed[chosen].X, placed[chosen].Y, placed[chosen].Width);
                placed.RemoveAt(chosen);
                continue;
            }

            int width = random.Next(1, 80), height = random.Next(1, 80);
            if (!packer.TryPlace(width, height, out int x, out int y))
                continue;
            Assert.True(x >= 0 && y >= 0 && x + width <= Size && y + height <= Size);
            placed.Add((x, y, width, height));
            Mark(placed[^1], true);
        }

        foreach (var (x, y, width, _) in placed)
            packer.Free(x, y, width);
        Assert.True(packer.TryPlace(Size, Size, out _, out _));

        void Mark((int X, int Y, int Width, int Height) area, bool value)
        {
            for (int y = area.Y; y < area.Y + area.Height; y++)
            {
                var row = taken.AsSpan(y * Size + area.X, area.Width);
                Assert.False(row.Contains(value));
                row.Fill(value);
            }
        }
    }

    [Fact]
    public void Little_room_is_lost_between_pictures_of_mixed_size()
    {
        var packer = new ShelfPacker(AtlasPage.Width, AtlasPage.Height);
        var random = new Random(3);
        long area = 0;
        while (true)
        {
            int width = random.Next(8, 130), height = random.Next(8, 130);
            if (!packer.TryPlace(width, height, out _, out _))
                break;
            area += width * height;
        }

        const double Whole = AtlasPage.Width * AtlasPage.Height;
        Assert.True(area > 0.8 * Whole, $"Only {area / Whole:P0} used.");
    }
}
