using System.Xml.Linq;

namespace Vantora.Art.Effects;

/// <summary>All effects that are made by numbers, by the path of the source that they stand in for.</summary>
internal static class EffectBook
{
    private static readonly Dictionary<string, Func<XElement>> Sources =
        new[] { Hits.Sheets, Marks.Sheets, Flights.Sheets, States.Sheets, Auras.Sheets, Skills.Sheets, Strikes.Sheets, Dragons.Sheets, Ornaments.Sheets, General.Sheets, Hats.Sheets, BackLights.Sheets }
            .SelectMany(sheets => sheets).SelectMany(s => s.Sources()).ToDictionary(s => "art/" + s.Path + ".svg", s => s.Make);

    public static IEnumerable<string> Paths => Sources.Keys;

    /// <summary>The drawing that belongs at this path, or null where a file has to be.</summary>
    public static XElement? Find(string path)
    {
        path = "/" + path.Replace('\\', '/');
        int art = path.LastIndexOf("/art/", StringComparison.Ordinal) + 1;
        return art > 0 && Sources.TryGetValue(path[art..], out var make) ? make() : null;
    }
}
