using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>A way that takes its time. Meanwhile the traveller is on no map; his client says when he has arrived.</summary>
internal sealed record ShipTravel(int Map, int Seconds, int Vehicle, long Begin = 0)
{
    private const int Ship = 0, Carp = 1;

    /// <summary>Clients count a little faster than the server.</summary>
    private const double Tolerance = 0.9;

    /// <summary>What the ferryman offers.</summary>
    private static readonly Dictionary<string, ShipTravel> Table = new()
    {
        ["stars"] = new(Maps.MapleHighland, 15, Ship),
        ["sea"] = new(Maps.WhiteBay, 3, Carp),
        ["quay"] = new(Maps.LanternQuay, 0, Ship),
    };

    public static void Start(Hero hero, string name, GameWorld world)
    {
        if (!Passages.Admits(Table[name].Map, hero))
            return;
        var travel = hero.ShipTravel = Table[name] with { Begin = world.Now };
        hero.Remember();
        hero.Zone?.Remove(hero);
        hero.Player.Send(Command.ShipTravel, m =>
        {
            m.WriteShort(travel.Seconds);
            m.WriteByte(travel.Vehicle);
        });
    }

    /// <summary>Whoever is early has travelled faster, and pays a gem for it.</summary>
    public static void Finish(Hero hero, GameWorld world)
    {
        if (hero.ShipTravel is not { } travel)
            return;
        hero.ShipTravel = null;
        if (travel.Vehicle == Ship && world.Now - travel.Begin < travel.Seconds * 1000 * Tolerance)
        {
            hero.TryPayGems(1);
            HeroMessages.SendMoneyAndVitals(hero);
        }

        world.Enter(hero, travel.Map, world.Zones(travel.Map)[0].Terrain.PixelWidth / 3, arrival: MapEntryKind.Smoke);
    }
}
