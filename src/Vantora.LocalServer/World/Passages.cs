using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>The passages between maps: where they lead, and who is let through.</summary>
internal sealed class Passages(GameWorld world)
{
    /// <summary>How far from the edge of a map somebody stands who came in there.</summary>
    private const int FromEdge = 70;

    /// <summary>Whether a hero is strong enough for a map. Who isn't reads why, and what he needs.</summary>
    public static bool Admits(int map, Hero hero)
    {
        var place = Maps.Find(map)!;
        if (hero.Level >= place.FromLevel)
            return true;
        hero.Player.Notify(ServerWords.NotYet);
        hero.Player.Notify($"{place.Name} chỉ đón người từ cảnh giới {Levels.Table[place.FromLevel].Name} trở lên");
        return false;
    }

    /// <summary>Brings a hero to the middle of a map, if he may go there.</summary>
    public void Visit(Hero hero, int map)
    {
        if (Admits(map, hero))
            world.Enter(hero, map, world.Zones(map)[0].Terrain.PixelWidth / 3, arrival: MapEntryKind.Smoke);
    }

    /// <summary>Brings a hero to a boss, unless it has fallen meanwhile.</summary>
    public void Visit(Hero hero, Boss boss)
    {
        const int Distance = 150;
        if (!boss.IsAwake(world.Now))
            hero.Player.Notify($"{boss.Name} đã bị hạ, lát nữa mới trở lại");
        else
            Join(hero, boss.Zone, boss.X - Distance);
    }

    /// <summary>Brings a hero to where somebody else is, if he may go there.</summary>
    public bool Join(Hero hero, Hero other)
    {
        const int Distance = 60;
        return other.Zone is { } zone && Join(hero, zone, other.X - Distance);
    }

    private bool Join(Hero hero, Zone zone, int x)
    {
        string? refusal =
            hero.Record.Task == 0 ? ServerWords.NotYet   // no door opens before the first lesson is over
            : zone != hero.Zone && zone.Heroes.Count >= GameWorld.MostInZone ? "Khu vực này đã đầy"
            : null;
        if (refusal is not null)
            hero.Player.Notify(refusal);
        if (refusal is not null || !Admits(zone.Map.Id, hero))
            return false;
        world.Enter(hero, zone.Map.Id, x, zone.Number, arrival: MapEntryKind.Smoke);
        return true;
    }

    /// <summary>Takes the exit at which the hero stands, if there is one.</summary>
    public void TakeExit(Hero hero)
    {
        if (hero.Zone is not { } zone)
            return;
        var exit = zone.Map.Exits.MinBy(e => Math.Abs(ExitX(zone.Terrain, e) - hero.X));
        if (exit is null || Math.Abs(ExitX(zone.Terrain, exit) - hero.X) > 100)
        {
            SendBack(hero);   // not at an exit
            return;
        }

        int target = exit.To == Maps.Home ? GameWorld.HomeOf(hero) : exit.To;
        if (Admits(target, hero))
        {
            world.Enter(hero, target, PlaceAtExit(target, zone.Map.Id));
            return;
        }

        hero.X = BesideExit(zone.Terrain, exit);
        SendBack(hero);
    }

    /// <summary>The client waits for a map; where none comes, it gets its place back.</summary>
    private static void SendBack(Hero hero) => hero.Player.Send(Command.ResetPosition, m =>
    {
        m.WriteShort(hero.X);
        m.WriteShort(hero.Y);
    });

    public static int ExitX(Terrain terrain, Exit exit) =>
        exit is { Kind: ExitKind.Edge, Column: 0 } ? 0 : exit.Column < 0 ? terrain.PixelWidth : exit.Column * Terrain.TileSize + Terrain.TileSize / 2;

    /// <summary>Beside the exit that leads back, a few steps into the map.</summary>
    private int PlaceAtExit(int map, int from)
    {
        var target = world.Zones(map)[0];
        var back = Array.Find(target.Map.Exits, e => e.To == from || e.To == Maps.Home && from is >= Maps.Home and <= Maps.Home + 2);
        if (back is null)
            return target.Terrain.PixelWidth / 2;
        return BesideExit(target.Terrain, back);
    }

    private static int BesideExit(Terrain terrain, Exit exit)
    {
        int x = ExitX(terrain, exit);
        return exit.Kind != ExitKind.Edge ? x : x == 0 ? FromEdge : x - FromEdge;
    }
}
