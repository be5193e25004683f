using System.Globalization;

namespace Vantora.Draw.Skeletons;

/// <summary>
/// Where each picture lies on the pages of an atlas. Its text names a page ("hero.png"), the page's "size: width, height", and then
/// each picture on it with its "bounds: x, y, width, height" in pixels.
/// </summary>
internal sealed class TextAtlas
{
    private const int LargestPage = 1 << 14;

    private readonly Dictionary<string, (int Page, Area Source)> _pictures = [];

    public TextAtlas(string text)
    {
        string? picture = null;
        (float Width, float Height)? size = null;
        foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line.EndsWith(".png", StringComparison.OrdinalIgnoreCase))
            {
                Pages.Add(line[..^".png".Length]);
                (picture, size) = (null, null);
            }
            else if (line.Split(':', 2) is not [var name, var value])
            {
                picture = line;
            }
            else if (picture is null && name == "size")
            {
                float[] numbers = Numbers(value, 2);
                size = (numbers[0], numbers[1]);
            }
            else if (picture is not null && name == "bounds")
            {
                var (width, height) = size ?? throw new FormatException($"The page of {picture} has no size.");
                float[] place = Numbers(value, 4);
                if (place[0] + place[2] > width || place[1] + place[3] > height)
                    throw new FormatException($"{picture} lies outside its page.");
                _pictures[picture] = (Pages.Count - 1, new Area(place[0] / width, place[1] / height, (place[0] + place[2]) / width, (place[1] + place[3]) / height));
            }
        }
    }

    /// <summary>Names of the pages' pictures, without their ending.</summary>
    public List<string> Pages { get; } = [];

    /// <summary>The page of a picture and its place there, in shares of the page's size.</summary>
    public (int Page, Area Source) Find(string picture) =>
        _pictures.TryGetValue(picture, out var place) ? place : throw new FormatException($"The atlas has no {picture}.");

    private static float[] Numbers(string value, int count)
    {
        float[] numbers = Array.ConvertAll(value.Split(','), static number => (float)int.Parse(number, CultureInfo.InvariantCulture));
        return numbers.Length == count && Array.TrueForAll(numbers, static number => number is >= 0 and <= LargestPage)
            ? numbers
            : throw new FormatException($"Not {count} places on a page: {value}");
    }
}
