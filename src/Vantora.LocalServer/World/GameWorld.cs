using Vantora.Core;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>All maps with everybody on them. Its time passes only in ticks, so that a test can let an hour go by at once.</summary>
internal sealed class GameWorld
{
    public const int TickMilliseconds = 50;
    private const int StrollEvery = 800;
    private const int PartnersActEvery = 500;
    private const int TalkEvery = 20_000;
    private const int RecoverEvery = 5_000;
    private const int BossSeenEvery = 90_000, FirstBossSeenAt = 20_000;

    /// <summary>Whoever arrives can look around for so long before anything strikes him.</summary>
    public const int ShelterMilliseconds = 5_000;

    /// <summary>Where everybody stands who is brought home.</summary>
    public const int AtHome = 400;

    /// <summary>So far from an edge of a map somebody stands who came in there.</summary>
    private const int FromEdge = 70;

    /// <summary>Clients end a journey at these very words.</summary>
    private const string NotYet = "Bạn chưa thể đến khu vực này";

    private readonly Dictionary<int, Zone[]> _maps = Maps.Table.ToDictionary(m => m.Id, CreateZones);
    private readonly PriorityQueue<Action, (long Time, long Order)> _later = new();
    private readonly MobTactics _mobs;
    private long _laterCount;
    private int _bossesSeen;
    private short _lastGroundItem;

    public GameWorld(Random random)
    {
        Random = random;
        Combat = new(this);
        _mobs = new(this);
        Bosses = Boss.FindAll(_maps.Values.SelectMany(zones => zones));
    }

    /// <summary>Milliseconds since the world began.</summary>
    public long Now { get; private set; }

    public Random Random { get; }

    public IEnumerable<Hero> Heroes => _maps.Values.SelectMany(zones => zones).SelectMany(z => z.Heroes);

    public Combat Combat { get; }

    public IReadOnlyList<Boss> Bosses { get; }

    public Zone[] Zones(int map) => _maps[map];

    /// <summary>Somebody's own house; everybody else's is another one.</summary>
    public static int HomeOf(Hero hero) => Maps.Home + hero.Race;

    /// <summary>Does something when this many milliseconds of the world's time have passed.</summary>
    public void Later(int milliseconds, Action action) => _later.Enqueue(action, (Now + milliseconds, _laterCount++));

    public void Update()
    {
        Now += TickMilliseconds;
        while (_later.TryPeek(out var action, out var due) && due.Time <= Now)
        {
            _later.Dequeue();
            action();
        }

        foreach (var zone in _maps.Values.SelectMany(zones => zones))
        {
            if (zone.Heroes.Any(h => h.IsPresent))
                Update(zone);
        }

        if (Now % BossSeenEvery == FirstBossSeenAt)
            SeeBoss();
    }

    /// <summary>Somebody has seen the next of the bosses, and tells it everywhere.</summary>
    private void SeeBoss()
    {
        var boss = Bosses[_bossesSeen++ % Bosses.Count];
        if (boss.IsAwake(Now))
            Announce(boss.Zone, boss.Name);
    }

    /// <summary>Tells everybody of a boss. Clients take the notice apart by these very words.</summary>
    public void Announce(Zone zone, string boss)
    {
        foreach (var hero in Heroes)
            hero.Player.Send(Command.BossNotice, m => m.WriteUTF($"BOSS {boss} vừa xuất hiện tại {zone.Map.Name} khu vực {zone.Number}"));
    }

    /// <summary>Moves a hero to a map: the client forgets the old one, reads the new one and says when it is ready.</summary>
    /// <param name="arrival">0 walks in, 1 comes in the vehicle of his people, 2 appears out of smoke.</param>
    public void Enter(Hero hero, int map, int x, int? zoneNumber = null, int arrival = 0)
    {
        if (hero.Zone is { } left)
        {
            if (arrival == 1 && hero.IsPresent)
                left.Send(Command.CharacterDeparted, m =>
                {
                    m.WriteInt(hero.Id);
                    m.WriteByte(1);
                });
            left.Remove(hero);
        }

        hero.Conversation = null;
        hero.Shop = null;
        var zones = _maps[map];
        var zone = zoneNumber is { } number ? zones[number] : zones.MinBy(z => z.Heroes.Count >= MostInZone ? int.MaxValue : z.Number)!;
        hero.X = Math.Clamp(x, 40, zone.Terrain.PixelWidth - 40);
        hero.Y = arrival == 1 ? 5 : zone.Terrain.GroundAt(hero.X);
        BringUpToDate(zone);
        zone.Add(hero);
        hero.Player.Send(Command.BeforeMapChange);
        hero.Player.Send(Command.EnterMap, message => WriteMap(message, hero, zone, arrival));
    }

    /// <summary>Whether a hero is strong enough for a map. Who isn't reads why, and what he needs.</summary>
    public static bool Admits(int map, Hero hero)
    {
        var place = Maps.Find(map)!;
        if (hero.Level >= place.FromLevel)
            return true;
        hero.Player.Notify(NotYet);
        hero.Player.Notify($"{place.Name} chỉ đón người từ cảnh giới {Levels.Table[place.FromLevel].Name} trở lên");
        return false;
    }

    /// <summary>Brings a hero to the middle of a map, if he may go there.</summary>
    public void Visit(Hero hero, int map)
    {
        if (Admits(map, hero))
            Enter(hero, map, _maps[map][0].Terrain.PixelWidth / 3, arrival: 2);
    }

    /// <summary>Brings a hero to a boss, unless it has fallen meanwhile.</summary>
    public void Visit(Hero hero, Boss boss)
    {
        const int Distance = 150;
        if (!boss.IsAwake(Now))
            hero.Player.Notify($"{boss.Name} đã bị hạ, lát nữa mới trở lại");
        else if (hero.Record.Task == 0)   // no door opens before the first lesson is over
            hero.Player.Notify(NotYet);
        else if (boss.Zone.Heroes.Count >= MostInZone)
            hero.Player.Notify("Khu vực này đã đầy");
        else if (Admits(boss.Zone.Map.Id, hero))
            Enter(hero, boss.Zone.Map.Id, boss.X - Distance, boss.Zone.Number, arrival: 2);
    }

    /// <summary>The client shows the map now: it learns who is there, and they see the hero.</summary>
    public void Arrive(Hero hero)
    {
        if (hero.IsPresent || hero.Zone is not { } zone)
            return;
        hero.Y = zone.Terrain.GroundAt(hero.X);
        var others = zone.Heroes.Where(h => h.IsPresent).SelectMany(h => h.Partners.Where(p => p.IsOut).Prepend<Person>(h)).Concat(zone.Villagers).Concat(zone.Giant is { IsDead: false } giant ? [giant] : []).Concat(zone.Dancer is { } dancer ? [dancer] : []);
        foreach (var other in others)
            HeroMessages.Introduce(hero.Player, other);

        if (zone.Giant is not null)
            hero.Player.Send(Command.Invisibility, zone.Giant.WriteBar);
        zone.Introduce(hero);
        hero.IsPresent = true;
        hero.ShelteredUntil = Now + ShelterMilliseconds;
        if (hero.Flag != 0)
            hero.Player.Send(Command.Flags, hero.WriteFlag);
        if (zone.Map.Id == HomeOf(hero))
            TaskProgress.Did(hero, Deed.EnterMap, Combat);
        foreach (var partner in hero.Partners.Where(p => p.IsOut))
            zone.Welcome(partner);
        Duels.Hunt(hero);
        HiddenForces.Offer(hero, Now);
    }

    /// <summary>The hero goes home to sleep; his record keeps where he was.</summary>
    public void Leave(Hero hero)
    {
        hero.Remember();
        Duels.EndHunts(hero, Heroes);
        hero.Zone?.Remove(hero);
    }

    /// <summary>Takes the way out at which the hero stands, if there is one.</summary>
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

        int target = exit.To == Maps.Home ? HomeOf(hero) : exit.To;
        if (Admits(target, hero))
        {
            Enter(hero, target, PlaceAtExit(target, zone.Map.Id));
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

    /// <summary>Puts something on the ground of a map; where too much lies, the oldest goes.</summary>
    public GroundItem Drop(Zone zone, OwnedItem thing, int x, int owner)
    {
        const int Lifetime = 60_000;
        if (zone.Items.Count == MostOnGround)
            RemoveFromGround(zone, zone.Items.Values.MinBy(i => (i.GoneAt, i.Id))!);
        int place = Math.Clamp(x, 60, zone.Terrain.PixelWidth - 60);
        var dropped = new GroundItem(_lastGroundItem = (short)(_lastGroundItem % short.MaxValue + 1), thing, place, zone.Terrain.GroundAt(place), owner, Now + Lifetime);
        zone.Items[dropped.Id] = dropped;
        return dropped;
    }

    public const int MostInZone = 12;

    /// <summary>A map counts them in one signed byte.</summary>
    private const int MostOnGround = sbyte.MaxValue;

    private static void RemoveFromGround(Zone zone, GroundItem item)
    {
        zone.Items.Remove(item.Id);
        zone.Send(Command.GroundItemGone, m => m.WriteShort(item.Id));
    }

    private static Zone[] CreateZones(MapDefinition map)
    {
        var terrain = new Terrain(map);
        return [.. Enumerable.Range(0, map.Zones).Select(n => new Zone(map, terrain, n) { Giant = map.Id == Maps.CloudPalace ? GiantBoss.Create(terrain) : null })];
    }

    /// <summary>Time stands still where nobody is, so this comes before anybody sees a map: the dead return, and what has lain long enough goes.</summary>
    private void BringUpToDate(Zone zone)
    {
        _mobs.ReviveDue(zone);
        foreach (var item in zone.Items.Values.Where(i => i.GoneAt <= Now).ToArray())
            RemoveFromGround(zone, item);
    }

    private void Update(Zone zone)
    {
        BringUpToDate(zone);
        _mobs.Update(zone);
        if (Now % StrollEvery == 0)
        {
            foreach (var villager in zone.Villagers)
            {
                if (!villager.Walk(zone.Terrain))
                    continue;
                zone.Send(Command.Move, m =>
                {
                    m.WriteInt(villager.Id);
                    m.WriteShort(villager.X);
                    m.WriteShort(villager.Y);
                });
            }
        }

        if (Now % Dancer.ActEvery == 0)
            zone.Dancer?.Act(zone);
        if (Now % PartnersActEvery == 0)
        {
            foreach (var partner in zone.Heroes.Where(h => h is { IsPresent: true, IsDead: false }).SelectMany(h => h.Partners.Where(p => p.IsOut)).ToArray())
                partner.Act(zone, this);
        }

        if (Now % TalkEvery == 0 && zone.Villagers.Count > 0)
        {
            var speaker = zone.Villagers[Random.Next(zone.Villagers.Count)];
            string line = speaker.NextLine();
            foreach (var hero in zone.Heroes.Where(h => h.IsPresent))
            {
                // Clients show one line at a time, and this one can wait.
                if (!hero.Player.HasNews)
                    hero.Player.Send(Command.Chat, m =>
                    {
                        m.WriteInt(speaker.Id);
                        m.WriteUTF(line);
                    });
                hero.Player.HasNews = false;
            }
        }

        if (Now % RecoverEvery == 0)
        {
            foreach (var hero in zone.Heroes.Where(h => h.IsPresent && !h.IsDead && h.Ki < h.MaxKi))
            {
                hero.Ki = Math.Min(hero.MaxKi, hero.Ki + Math.Max(2, hero.MaxKi / 20));
                HeroMessages.SendKi(hero);
            }
        }
    }

    private static void WriteMap(DataWriter message, Hero hero, Zone zone, int arrival)
    {
        var map = zone.Map;
        message.WriteByte(map.Id);
        message.WriteByte(map.Race);
        message.WriteByte(map.TileSet);
        message.WriteByte(map.Background);
        message.WriteByte(0);
        message.WriteUTF(map.Name);
        message.WriteByte(zone.Number);

        message.WriteShort(hero.X);
        message.WriteShort(hero.Y);
        WriteExits(message, zone, HomeOf(hero));

        message.WriteByte(zone.Mobs.Count);
        foreach (var mob in zone.Mobs)
            mob.Write(message);
        message.WriteByte(0);
        message.WriteByte(map.Npcs.Length);
        foreach (var place in map.Npcs)
        {
            int x = place.Column * Terrain.TileSize;
            message.WriteByte(1);
            message.WriteShort(x);
            // Clients draw heroes a little below the edge of the ground, but people where they are told, 3 lower except for the tree.
            message.WriteShort(zone.Terrain.GroundAt(x) + map.GroundOffset - (place.Npc == Npcs.BeanTree ? 0 : 3));
            message.WriteByte(place.Npc);
            message.WriteShort(-1);
        }

        message.WriteByte(zone.Items.Count);
        foreach (var item in zone.Items.Values)
        {
            message.WriteShort(item.Id);
            message.WriteShort(item.Thing.Id);
            message.WriteShort(item.X);
            message.WriteShort(item.Y);
            message.WriteInt(item.Owner);
        }

        message.WriteShort(map.Decorations.Length);
        foreach (var (thing, column) in map.Decorations)
        {
            message.WriteShort(thing);
            message.WriteShort(column);
            message.WriteShort(zone.Terrain.GroundAt(column * Terrain.TileSize) / Terrain.TileSize);
        }

        message.WriteShort(map.Weather.Length);
        foreach (int weather in map.Weather)
        {
            message.WriteUTF("beff");
            message.WriteUTF(weather.ToString(System.Globalization.CultureInfo.InvariantCulture));
        }

        message.WriteByte(map.Variant);
        message.WriteByte(arrival);
        message.WriteByte(0);   // no mirrored scenery
    }

    private static void WriteExits(DataWriter message, Zone zone, int home)
    {
        const int PersonHeight = 48, EdgeHeight = 72;
        var exits = zone.Map.Exits;
        message.WriteByte(exits.Length + (zone.Map.IsTower ? 0 : exits.Count(e => e.Kind == ExitKind.Edge)));
        foreach (var exit in exits)
        {
            bool isEdge = exit.Kind == ExitKind.Edge;
            int x = ExitX(zone.Terrain, exit), ground = zone.Terrain.GroundAt(x), reach = isEdge ? 24 : 30;
            int top = ground - (isEdge ? EdgeHeight : PersonHeight);
            Write(zone.Map.IsTower ? 0 : top, ground, Maps.Find(exit.To == Maps.Home ? home : exit.To)!.Name);
            if (isEdge && !zone.Map.IsTower)
                Write(0, top, "");   // for those who fly; the name stands at the ground

            void Write(int top, int bottom, string name)
            {
                message.WriteShort(Math.Max(0, x - reach));
                message.WriteShort(top);
                message.WriteShort(Math.Min(zone.Terrain.PixelWidth, x + reach));
                message.WriteShort(bottom);
                message.WriteBoolean(!isEdge);
                message.WriteBoolean(exit.Kind == ExitKind.Gate);
                message.WriteUTF(name);
            }
        }
    }

    private static int ExitX(Terrain terrain, Exit exit) =>
        exit is { Kind: ExitKind.Edge, Column: 0 } ? 0 : exit.Column < 0 ? terrain.PixelWidth : exit.Column * Terrain.TileSize + Terrain.TileSize / 2;

    /// <summary>Beside the exit that leads back, a few steps into the map.</summary>
    private int PlaceAtExit(int map, int from)
    {
        var target = _maps[map][0];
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
