using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>Lists of maps from which a traveller chooses: what the ferry and the capsules offer. He names his choice by its place.</summary>
internal static class Destinations
{
    private static readonly int[] ByCapsule = [Maps.Village, Maps.StoneValley, Maps.MapleHighland, Maps.SnowPeak];

    public static void OfferFerry(Hero hero) =>
        Offer(hero, [.. Maps.Ferry.Select(map => (Maps.Find(map)!.Name, map))], "Đò sẵn sàng");

    /// <param name="hero">Who holds the capsule.</param>
    /// <param name="capsule">What it costs him if he goes somewhere.</param>
    public static void OfferCapsule(Hero hero, int capsule)
    {
        List<(string Name, int Map)> ways = [(ServerWords.Home, GameWorld.HomeOf(hero)), (ServerWords.Stage, FarMaps.Stage + hero.Race)];
        if (hero.LeftMap is { } left)
            ways.Insert(0, (ServerWords.Back + Maps.Find(left)!.Name, left));
        ways.AddRange(ByCapsule.Select(map => (Maps.Find(map)!.Name, map)));
        Offer(hero, ways, "Capsule sẵn sàng");
        hero.Capsule = capsule;
    }

    public static void Choose(Hero hero, int choice, GameWorld world)
    {
        if (choice < 0 || choice >= hero.Destinations.Length)
            return;
        int map = hero.Destinations[choice];
        hero.Destinations = [];
        if (!Passages.Admits(map, hero))
            return;
        if (hero.Capsule is { } capsule)
        {
            var items = Belongings.CountOf(hero.Record.Bag, capsule) > 0 ? hero.Record.Bag : hero.Record.Chest;
            if (Belongings.CountOf(items, capsule) == 0)
                return;
            Belongings.Take(items, capsule, 1);
            HeroMessages.SendBag(hero);
            HeroMessages.SendChest(hero);
        }

        hero.LeftMap = hero.Zone?.Map.Id;
        world.Passages.Visit(hero, map);
    }

    private static void Offer(Hero hero, List<(string Name, int Map)> ways, string detail)
    {
        (hero.Destinations, hero.Capsule) = ([.. ways.Select(way => way.Map)], null);
        hero.Player.Send(Command.MapList, m =>
        {
            m.WriteByte(ways.Count);
            foreach (var (name, map) in ways)
            {
                m.WriteUTF(name);
                string place = Maps.Find(map)!.Name;
                m.WriteUTF(hero.Zone?.Map.Id == map ? "Bạn đang ở đây" : name.EndsWith(place, StringComparison.Ordinal) ? detail : place);
            }
        });
    }
}
