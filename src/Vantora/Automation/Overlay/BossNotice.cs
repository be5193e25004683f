using System.Globalization;
using Vantora.Client;

namespace Vantora.Automation.Overlay;

/// <summary>How near a boss is to the player.</summary>
internal enum BossPlace
{
    Elsewhere,

    /// <summary>On the player's map, maybe in another zone.</summary>
    OnThisMap,
    InSight,
}

/// <summary>A boss has shown itself somewhere. Its texts are written anew only when its age changes.</summary>
/// <param name="client">Who was told.</param>
/// <param name="boss">Its name.</param>
/// <param name="map">The name of the map.</param>
internal sealed class BossNotice(GameClient client, string boss, string map)
{
    private const int PrefixLength = 5;   // "BOSS "
    private const string Appeared = " vừa xuất hiện tại", Zone = " khu vực";

    private readonly string _time = DateTimeOffset.FromUnixTimeMilliseconds(client.Clock.WallClock).ToLocalTime().ToString("HH:mm:ss", CultureInfo.InvariantCulture);
    private long _minutes = -1;

    public string Boss => boss;
    public string Map => map;

    /// <summary>When the notice came, by the client's clock.</summary>
    public long Since { get; } = client.Clock.Now;
    public BossPlace Place { get; private set; }

    /// <summary>All of it in one line.</summary>
    public string Line { get; private set; } = "";

    // All of it in three.
    public string Title { get; } = $"Boss {boss}";
    public string Where { get; } = $"Vừa xuất hiện tại {map}";
    public string When { get; private set; } = "";

    /// <summary>Takes the server's words apart; null when they tell of no boss and no place.</summary>
    public static BossNotice? Read(GameClient client, string text)
    {
        text = text.TrimStart('!').Trim();
        int where = text.IndexOf(Appeared, StringComparison.OrdinalIgnoreCase);
        if (where <= PrefixLength || !text.Contains("boss", StringComparison.OrdinalIgnoreCase))
            return null;
        string boss = text[PrefixLength..where].Trim(), place = text[(where + Appeared.Length)..];
        int zone = place.IndexOf(Zone, StringComparison.OrdinalIgnoreCase);
        string map = (zone < 0 ? place : place[..zone]).Trim();
        return boss.Length == 0 || map.Length == 0 ? null : new BossNotice(client, boss, map);
    }

    public void Update()
    {
        Place = !client.World.Map.Name.AsSpan().Trim().Equals(map, StringComparison.OrdinalIgnoreCase) ? BossPlace.Elsewhere
            : IsInSight() ? BossPlace.InSight : BossPlace.OnThisMap;
        long seconds = (client.Clock.Now - Since) / 1000;
        if (seconds / 60 == _minutes)
            return;
        _minutes = seconds / 60;
        string age = Texts.FormatMinutes(seconds);
        Line = $"{boss} - {map} - {age} <<";
        When = $"Vào lúc {_time} ({age} {Texts.Ago})";
    }

    private bool IsInSight()
    {
        var characters = client.World.Characters;
        for (int i = 0; i < characters.Count; i++)
        {
            if (characters[i].CharId < 0 && characters[i].Name == boss)
                return true;
        }

        return false;
    }
}
