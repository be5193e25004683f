using Vantora.Draw;
using Vantora.Player;

namespace Vantora.Automation.Bosses;

/// <summary>A boss as the list shows it, with its texts broken into lines.</summary>
internal sealed class BossCard
{
    private const string Zone = "Khu\u00A0";

    /// <param name="entry">What the server tells of it.</param>
    /// <param name="name">Font of the name.</param>
    /// <param name="place">Font of the second text.</param>
    /// <param name="width">Room for a line.</param>
    /// <param name="lines">Room for so many, one of which tells where it is.</param>
    public BossCard(RankedEntry entry, GameFont name, GameFont place, int width, int lines)
    {
        Entry = entry;
        Name = name.FitLines(entry.Name, width, lines - 1);
        string where = Whole(entry.Status.Replace(" - ", " ", StringComparison.Ordinal));
        int room = lines - Name.Count, zone = where.LastIndexOf(' ' + Zone, StringComparison.OrdinalIgnoreCase);
        // Several of a kind differ in nothing but their zone: where there is little room, the map's name is shortened.
        Place = room == 1 && zone > 0 ? [place.Fit(where[..zone], width - place.WidthOf(where.AsSpan(zone))) + where[zone..]] : place.FitLines(where, width, room);
    }

    public RankedEntry Entry { get; }
    public IReadOnlyList<string> Name { get; }
    public IReadOnlyList<string> Place { get; }

    /// <summary>A zone and its number stay in one line.</summary>
    public static string Whole(string text) => text.Replace("Khu ", Zone, StringComparison.OrdinalIgnoreCase);
}
