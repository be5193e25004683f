using SkiaSharp;

namespace Vantora.Art;

/// <summary>Where the pieces of one picture lie.</summary>
internal static class Packing
{
    private const int Gap = 1;

    /// <summary>Of all widths the one that gives the smallest picture. Null when none does.</summary>
    /// <param name="sizes">What is packed.</param>
    /// <param name="widest">The picture is no wider.</param>
    /// <param name="lastPlace">Each piece begins here or before, both ways.</param>
    public static SKPointI[]? Pack(SKSizeI[] sizes, int widest, int lastPlace)
    {
        (SKPointI[]? Places, int Area) best = (null, int.MaxValue);
        for (int width = sizes.Max(s => s.Width); width <= widest; width += 4)
        {
            var (places, area) = Shelves(sizes, width, lastPlace);
            if (area < best.Area && places.All(p => Math.Max(p.X, p.Y) <= lastPlace))
                best = (places, area);
        }

        return best.Places;
    }

    /// <summary>Pieces of like height share a shelf. The widest ends its shelf and the highest shelf comes last: only where a piece begins is limited.</summary>
    private static (SKPointI[] Places, int Area) Shelves(SKSizeI[] sizes, int width, int lastPlace)
    {
        var shelves = new List<List<int>> { new() };
        foreach (int i in Enumerable.Range(0, sizes.Length).OrderByDescending(i => sizes[i].Height))
        {
            int[] widths = [.. shelves[^1].Append(i).Select(n => sizes[n].Width + Gap)];
            if (widths.Sum() - Gap > width || widths.Sum() - widths.Max() > lastPlace)
                shelves.Add([]);
            shelves[^1].Add(i);
        }

        var places = new SKPointI[sizes.Length];
        int y = 0, used = 0;
        foreach (var shelf in Enumerable.Reverse(shelves))
        {
            int x = 0;
            foreach (int i in shelf.OrderBy(i => sizes[i].Width))
            {
                places[i] = new SKPointI(x, y);
                x += sizes[i].Width + Gap;
            }

            used = Math.Max(used, x);
            y += shelf.Max(i => sizes[i].Height) + Gap;
        }

        return (places, used * y);
    }
}
