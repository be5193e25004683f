using Vantora.Client;
using Vantora.LocalServer;
using Vantora.LocalServer.World;
using Vantora.Net;
using Vantora.Platform;
using Vantora.Tests.Net;
using Vantora.Tests.Platform;
using Vantora.World.Characters;
using Vantora.World.Map;
using ServerWorld = Vantora.LocalServer.World.GameWorld;

namespace Vantora.Tests.World;

/// <summary>
/// Two players at two machines on one map of the local server. Their clocks and the server's go together, and every tick waits
/// until both have heard of the last one: what they see doesn't depend on how fast the test runs.
/// </summary>
internal sealed class SideBySide : IDisposable
{
    private const int TickMs = 20;

    private readonly LocalGameServer _server = LocalGameServer.Start(new() { Port = 0, TimePasses = false, Seed = 1, KeepsRequests = true });
    private int _ticks;
    private int _marks;

    public SideBySide(int race = 0)
    {
        Actor = new Seat(_server.Port, "TrucXanh", race);
        Watcher = new Seat(_server.Port, "SenHong", race);
        Await(() => Seen is not null);
    }

    public Seat Actor { get; }
    public Seat Watcher { get; }

    /// <summary>Looks at every tick.</summary>
    public Action? OnTick { get; set; }

    /// <summary>The actor as the watcher sees him.</summary>
    public Char? Seen => Watcher.Client.World.FindChar(Actor.Me.CharId);

    /// <summary>The server's side of the actor.</summary>
    private Hero Hero => _server.Players.Select(player => player.Hero).Single(hero => hero?.Id == Actor.Me.CharId)!;

    public void Tick()
    {
        Watcher.Tick();   // first, or what the actor does now might reach him within this very tick
        Actor.Tick();
        Settle();
        if (++_ticks % 5 == 0)
        {
            _server.Advance(5 * TickMs).Wait();
            Settle();
        }

        OnTick?.Invoke();
    }

    public void Await(Func<bool> until) => RawPeer.Await(() =>
    {
        Tick();
        return until();
    });

    /// <summary>Puts both on a map, one beside the other.</summary>
    public void GoTo(int map, int column)
    {
        OnServer(world =>
        {
            foreach (var player in _server.Players)
                world.Enter(player.Hero!, map, column * TileMap.TileSize);
        });
        Await(() => Seen is not null && Actor.IsOn(map) && Watcher.IsOn(map));
    }

    /// <summary>Gives the actor a skill and all that it costs.</summary>
    public void Learn(int skill)
    {
        OnServer(_ =>
        {
            Hero.Record.Skills[skill] = 1;
            Hero.Record.BaseKi = Hero.Ki = 10_000;
            HeroMessages.SendSkills(Hero);
            HeroMessages.SendStats(Hero);
        });
        Await(() => Actor.Me.Skills.Find(skill) is not null && Actor.Me.Vitals.Mp == 10_000);
        Actor.Client.WorldScreen.Fight.Use(Actor.Me.Skills.Find(skill));
    }

    public void OnServer(Action<ServerWorld> act) => _server.Do(() => act(_server.World)).Wait();

    public void Dispose()
    {
        Actor.Dispose();
        Watcher.Dispose();
        _server.Dispose();
    }

    /// <summary>All that was sent has been answered, and all answers have arrived.</summary>
    private void Settle()
    {
        Actor.Client.Requests.SendMoveRateReport(0);
        _server.NextRequest(Command.MoveRate).Wait();
        int mark = _marks++ % 1000 + 1;
        _server.SendToAll(Command.MaxStamina, m => m.WriteShort(mark)).Wait();
        Actor.AwaitMark(mark);
        Watcher.AwaitMark(mark);
    }

    /// <summary>One player at his machine.</summary>
    internal sealed class Seat : IDisposable
    {
        private static readonly int[] Heads = [127, 128, 126];

        private readonly HeadlessMachine _machine = new();
        private readonly App _app;

        public Seat(int port, string name, int race)
        {
            _app = new App(_machine);
            _app.Settings.GameSpeed.Value = 1;   // each tick of the test is one of the game
            Client.MainConnection.Connect("127.0.0.1", port);
            Client.Requests.SendClientType();
            Client.Requests.SendRegister(name, "matkhau", null);
            Client.Requests.SendLogin(name, "matkhau", isGuest: false);
            Await(() => Client.Data.NpcTemplates.Length > 0 && Client.Data.CharClasses.Length > 0 && Client.Data.SkillAnims.Length > 0);
            Client.Requests.SendCreateChar(name, race, Heads[race]);
            Await(() => Client.World.Npcs.Count > 0 && Me.Status == CharStatus.Stand && Client.WorldScreen.KeySlots[0] is not null);
        }

        public GameClient Client => _app.First;
        public Char Me => Client.MyChar;

        public bool IsOn(int map) => Client.World.Map.MapId == map && !Client.Canvas.IsLoadingMap && Me.Status == CharStatus.Stand;

        public void Hold(Key key) => _machine.Send(new InputEvent(InputKind.KeyDown, Key: key));

        public void LetGo(Key key) => _machine.Send(new InputEvent(InputKind.KeyUp, Key: key));

        public void Tick()
        {
            _machine.Milliseconds += TickMs;
            _app.RunFrame();
        }

        /// <summary>Lets messages come while the clock stands still.</summary>
        public void AwaitMark(int mark) => RawPeer.Await(() =>
        {
            _app.RunFrame();
            return Me.Vitals.StaminaMax == mark;
        });

        public void Dispose()
        {
            _app.Close();
            _machine.Dispose();
        }

        private void Await(Func<bool> until) => RawPeer.Await(() =>
        {
            Tick();
            return until();
        });
    }
}
