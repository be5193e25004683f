using Vantora.LocalServer;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;
using Vantora.World.Characters;
using Terrain = Vantora.LocalServer.World.Terrain;

namespace Vantora.Tests.LocalServer;

/// <summary>What keeps players from needless deaths: strong maps ask for a rank, whoever arrives is spared for a moment, and duels end.</summary>
public sealed class SafetyTests : IDisposable
{
    private const string NotYet = "Bạn chưa thể đến khu vực này";

    private readonly LocalGameServer _server = LocalGameServer.Start(new() { Port = 0, TimePasses = false, Seed = 1 });
    private readonly List<RawClient> _lines = [];

    public void Dispose()
    {
        _lines.ForEach(static line => line.Dispose());
        _server.Dispose();
    }

    /// <summary>Every way to a map, tried by somebody who may just not go there, and then by somebody who may.</summary>
    [Theory]
    [InlineData(Maps.StoneValley, "exit")]
    [InlineData(Maps.ThunderCave, "exit")]
    [InlineData(Maps.CloudPalace, "exit")]
    [InlineData(Maps.MapleHighland, "ferry")]
    [InlineData(Maps.SnowPeak, "capsule")]
    [InlineData(Maps.MapleHighland, "ship")]
    [InlineData(Maps.ThunderCave, "boss")]
    [InlineData(FarMaps.Tomorrow, "npc")]
    public async Task A_strong_map_asks_for_a_rank_on_every_way(int map, string way)
    {
        var line = Enter("TrucXanh");
        await _server.Do(() =>
        {
            var (hero, world, place) = (_server.Players[0].Hero!, _server.World, Maps.Find(map)!);
            var (from, exit) = way == "exit" ? Maps.Table.SelectMany(static m => m.Exits, static (m, e) => (m.Id, e)).First(road => road.e.To == map) : (Maps.Village, null);
            int edge = exit is null ? 500 : exit.Column < 0 ? world.Zones(from)[0].Terrain.PixelWidth : exit.Column * Terrain.TileSize;
            hero.Record.Bag[0] = new(193);
            hero.Record.Power = Levels.Table[place.FromLevel].Power - 1;
            world.Enter(hero, from, edge);
            Go();
            Assert.Equal(from, hero.Zone?.Map.Id);
            Assert.Equal(193, hero.Record.Bag[0]?.Id);
            if (exit is { Kind: ExitKind.Edge })
                Assert.Equal(edge - 70, hero.X);

            hero.Record.Power++;
            hero.X = edge;
            Go();
            Assert.Equal(map, way == "ship" ? hero.ShipTravel?.Map : hero.Zone?.Map.Id);

            void Go()
            {
                switch (way)
                {
                    case "exit":
                        world.Passages.TakeExit(hero);
                        break;
                    case "ferry":
                        Destinations.OfferFerry(hero);
                        Destinations.Choose(hero, Array.IndexOf(hero.Destinations, map), world);
                        break;
                    case "capsule":
                        Destinations.OfferCapsule(hero, 193);
                        Destinations.Choose(hero, Array.IndexOf(hero.Destinations, map), world);
                        break;
                    case "ship":
                        ShipTravel.Start(hero, "stars", world);
                        break;
                    case "boss":
                        world.Passages.Visit(hero, world.Bosses.First(boss => boss.Zone.Map.Id == map));
                        break;
                    case "npc":
                        world.Passages.Visit(hero, map);
                        break;
                }
            }
        });
        AwaitNotice(line, NotYet);
        Assert.Contains(Levels.Table[Maps.Find(map)!.FromLevel].Name, line.Await(Command.Notice).ReadUTF(), StringComparison.Ordinal);
    }

    [Fact]
    public async Task Who_arrives_gets_up_or_stops_the_monsters_is_safe_for_some_seconds_or_until_he_strikes()
    {
        Enter("TrucXanh");
        await _server.Do(() =>
        {
            var (hero, world) = (_server.Players[0].Hero!, _server.World);
            hero.Record.BaseHp = 100_000;
            hero.Hp = hero.MaxHp;
            world.Enter(hero, Maps.StoneValley, world.Zones(Maps.StoneValley)[0].Mobs.First(mob => mob.Kind.Id == 5).HomeX);
            world.Arrive(hero);
            Pass(4_900);
            Assert.Equal(hero.MaxHp, hero.Hp);
            Pass(5_000);
            Assert.True(hero.Hp < hero.MaxHp);

            hero.Hp = 0;
            world.Combat.Heal(hero);
            Pass(4_000);
            Assert.Equal(hero.MaxHp, hero.Hp);
            world.Combat.Attack(hero, [.. hero.Zone!.Mobs.Select(static mob => mob.Index)], []);
            Pass(900);
            Assert.True(hero.Hp < hero.MaxHp);

            (hero.Hp, hero.Ki) = (hero.MaxHp, 0);
            HiddenForces.LetOut(hero, HiddenForce.Stillness, world);
            Pass(4_900);
            Assert.Equal(hero.MaxHp, hero.Hp);
            Assert.True(hero.Ki > 0);   // he has got his breath back

            const int Vines = 23;
            (hero.Record.Skills[Vines], hero.Record.CurrentSkill) = (1, Vines);
            world.Combat.Attack(hero, [.. hero.Zone!.Mobs.Select(static mob => mob.Index)], []);
            Pass(3_900);
            Assert.Equal(hero.MaxHp, hero.Hp);
        });
    }

    /// <summary>His client has counted the blow by itself, or missed it.</summary>
    [Fact]
    public async Task Whoever_was_struck_is_told_what_is_left_of_him()
    {
        var line = Enter("TrucXanh");
        int left = 0;
        await _server.Do(() =>
        {
            var hero = _server.Players[0].Hero!;
            _server.World.Combat.Hurt(hero, damage: 7);
            left = hero.Hp;
            Pass(4_000);
        });
        var news = line.Await(CharacterMessage.MoneyAndVitals);
        news.ReadLong();
        news.ReadInt();
        Assert.Equal(left, news.ReadDouble());
    }

    [Fact]
    public async Task Who_falls_in_flight_lies_on_the_ground_and_wakes_up_at_home_when_he_leaves()
    {
        Enter("TrucXanh");
        await _server.Do(() =>
        {
            var hero = _server.Players[0].Hero!;
            hero.Y = 40;
            _server.World.Combat.Hurt(hero, hero.Hp);
            Pass(1_000);
            Assert.Equal(hero.Zone!.Terrain.GroundAt(hero.X), hero.Y);
            _server.World.Leave(hero);
            Assert.Equal(GameWorld.HomeOf(hero), hero.Record.Map);
            Assert.True(hero.Record.Hp > 0);
        });
    }

    [Fact]
    public async Task A_duel_ends_with_its_time_and_not_with_that_of_an_earlier_one()
    {
        const int Most = 180_000;
        RawClient[] lines = [Enter("TrucXanh"), Enter("SenHong")];
        await _server.Do(() =>
        {
            var (first, second) = (_server.Players[0].Hero!, _server.Players[1].Hero!);
            Duels.Begin(_server.World, first, second);
            Pass(Most / 2);
            Duels.End(first);
            Duels.Begin(_server.World, second, first);
            Pass(Most - 1_000);
            Assert.Equal(second, first.DuelOpponent);
            Pass(1_000);
            Assert.Equal((null, null, PkType.None), (first.DuelOpponent, second.DuelOpponent, second.PkType));
        });
        Assert.All(lines, static line => AwaitNotice(line, "Hết giờ! Trận đấu hòa."));
    }

    [Fact]
    public async Task A_duel_ends_on_the_way_out_and_the_fallen_can_call_off_a_trade()
    {
        Enter("TrucXanh");
        Enter("SenHong");
        await _server.Do(() =>
        {
            var (first, second) = (_server.Players[0].Hero!, _server.Players[1].Hero!);
            Duels.Begin(_server.World, first, second);
            _server.World.Enter(first, Maps.LotusField, 500);
            Assert.Null(second.DuelOpponent);

            _server.World.Enter(first, Maps.Village, 500);
            new Trade(first, second).Open();
            first.Hp = 0;
            _server.Answer(first.Player, Command.Trade, [(byte)TradeAction.Cancel]);
            Assert.Null(second.Trade);
        });
    }

    [Fact]
    public async Task Whoever_hunts_a_second_enemy_lets_the_first_one_go()
    {
        RawClient[] lines = [Enter("TrucXanh"), Enter("SenHong"), Enter("GioNui")];
        int[] ids = [];
        await _server.Do(() =>
        {
            var heroes = _server.Players.Select(static player => player.Hero!).ToArray();
            ids = [.. heroes.Select(static hero => hero.Id)];
            foreach (var hero in heroes)
            {
                _server.World.Enter(hero, Maps.StoneValley, 500);
                _server.World.Arrive(hero);
                heroes[0].Record.Enemies[hero.Id] = 1;
            }
        });
        lines[0].Send(EnemyMessage.Revenge, m => m.WriteInt(ids[1]));
        lines[0].Send(EnemyMessage.Revenge, m => m.WriteInt(ids[2]));
        Assert.Equal(ids[0], lines[1].Await(Command.FeudEnded).ReadInt());
        Assert.Equal(ids[0], lines[2].Await(Command.FeudStarted).ReadInt());
    }

    private void Pass(int milliseconds)
    {
        for (int passed = 0; passed < milliseconds; passed += GameWorld.TickMilliseconds)
            _server.World.Update();
    }

    private RawClient Enter(string name)
    {
        var line = new RawClient(_server.Port);
        _lines.Add(line);
        _server.Do(() =>
        {
            var player = _server.Players[^1];
            player.Account = _server.Accounts.RegisterGuest();
            var character = _server.Accounts.CreateCharacter(player.Account, name, race: 0, head: 127);
            player.Hero = new(player, character);
            _server.World.Enter(player.Hero, Maps.Village, 500);
            _server.World.Arrive(player.Hero);
        }).Wait();
        return line;
    }

    private static void AwaitNotice(RawClient line, string text)
    {
        while (line.Await(Command.Notice).ReadUTF() != text)
        {
        }
    }
}
