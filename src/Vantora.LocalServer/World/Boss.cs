namespace Vantora.LocalServer.World;

/// <summary>Somebody strong who has his place in one zone of a map: a monster, or the giant who looks like a character.</summary>
/// <param name="id">By which the list of bosses knows him. Players have numbers above 0, and -1 means nobody.</param>
/// <param name="zone">Where he is.</param>
/// <param name="mob">Null for the giant of the zone.</param>
internal sealed class Boss(int id, Zone zone, Mob? mob)
{
    private const int FirstId = -1_000;

    public int Id => id;

    public Zone Zone => zone;

    public Mob? Mob => mob;

    public string Name => mob?.Kind.Name ?? zone.Giant!.Name;

    public int X => mob?.X ?? zone.Giant!.X;

    public string Advice => mob?.Kind.Advice ?? zone.Giant!.Advice;

    /// <summary>Time stands still where nobody is: a monster that has lain long enough gets up when somebody comes.</summary>
    public bool IsAwake(long now) => mob is null ? !zone.Giant!.IsDead : !mob.IsDead || mob.AwakeAt <= now;

    /// <summary>First those of all first zones, then of all second ones, so that neighbours in the list differ.</summary>
    public static Boss[] FindAll(IEnumerable<Zone> zones) =>
    [
        .. zones.OrderBy(zone => zone.Number)
            .SelectMany(zone => zone.Mobs.Where(mob => mob.IsBoss).Select(mob => (Zone: zone, Mob: (Mob?)mob)).Concat(zone.Giant is null ? [] : [(zone, null)]))
            .Select((place, i) => new Boss(FirstId - i, place.Zone, place.Mob)),
    ];
}
