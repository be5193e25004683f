using Vantora.Client;
using Vantora.LocalServer;
using Vantora.Tests.Net;
using Vantora.Tests.Platform;
using Vantora.World.Characters;

namespace Vantora.Tests.World;

/// <summary>Both clients of the program on one map of the local server.</summary>
public sealed class NeighboursTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly LocalGameServer _server = LocalGameServer.Start(new() { Port = 0, TimePasses = false, Seed = 1 });
    private readonly App _app;

    public NeighboursTests() => _app = new App(_machine);

    public void Dispose()
    {
        _app.Close();
        _server.Dispose();
        _machine.Dispose();
    }

    [Fact]
    public void Neighbours_see_each_other_come_walk_talk_and_leave()
    {
        var first = Enter(_app.First, "TrucXanh");
        _app.ShowSecond();
        var second = Enter(_app.Second!, "SenHong");
        Await(() => Find(first, "SenHong") is not null && Find(second, "TrucXanh") is not null);

        var seen = Find(first, "SenHong")!;
        int from = seen.X, to = from + 72;
        second.MyChar.Motion.WalkTo(to, second.MyChar.Y);
        var places = new HashSet<int>();
        Await(() =>
        {
            places.Add(seen.X);
            return Math.Abs(seen.X - to) < 16;
        });
        Assert.True(places.Count > 5, "It jumped instead of walking.");

        second.Requests.Chat("Chào cả nhà");
        Await(() => first.Canvas.NoticeTicker.Bubble.Queue.Any(line => line.Text == "SenHong: Chào cả nhà"));

        _app.CloseSecond();
        Await(() => Find(first, "SenHong") is null);
        Assert.Equal(3, first.World.Npcs.Count(npc => npc.TemplateId < 3));
    }

    private static Char? Find(GameClient client, string name) => client.World.Characters.FirstOrDefault(c => c.Name == name);

    private GameClient Enter(GameClient client, string name)
    {
        client.MainConnection.Connect("127.0.0.1", _server.Port);
        client.Requests.SendClientType();
        client.Requests.SendRegister(name, "matkhau", null);
        client.Requests.SendLogin(name, "matkhau", isGuest: false);
        Await(() => client.Data.NpcTemplates.Length > 0 && client.Data.CharClasses.Length > 0);
        client.Requests.SendCreateChar(name, 0, 127);
        Await(() => client.World.Npcs.Count > 0 && client.MyChar.Status == CharStatus.Stand);
        return client;
    }

    private void Await(Func<bool> until) => RawPeer.Await(() =>
    {
        _machine.Milliseconds += 20;
        _app.RunFrame();
        return until();
    });
}
