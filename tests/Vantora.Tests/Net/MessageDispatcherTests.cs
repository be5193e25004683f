using Vantora.Client;
using Vantora.Net;

namespace Vantora.Tests.Net;

public sealed class MessageDispatcherTests : IDisposable
{
    /// <summary>Commands that no server sends, so that no handler of the game has them.</summary>
    private const Command Probe = (Command)115, Broken = (Command)116;

    private readonly HeadlessMachine _machine = new();
    private readonly RawPeer _peer = new();
    private readonly App _app;
    private readonly GameClient _client;
    private readonly List<string> _happened = [];

    public MessageDispatcherTests()
    {
        _app = new App(_machine);
        _client = _app.First;
        _client.Messages.Listener = new Listener(_happened);
        _client.Messages.Table.On(Probe, message => _happened.Add($"{message.ReadByte()}"));
        _client.Messages.Table.On(Broken, message =>
        {
            _happened.Add($"{message.ReadByte()} and");
            message.ReadInt();
            _happened.Add("never");
        });
    }

    public void Dispose()
    {
        _client.Close();
        _peer.Dispose();
        _machine.Dispose();
    }

    [Fact]
    public void What_arrived_before_a_drop_is_handled_before_the_loss_is_told()
    {
        Connect();
        _machine.Milliseconds += 1000;
        _peer.Write("73 0001 01" + "74 0001 02" + "75 0001 09" + "74 0001 03" + "73 0001 04");
        _peer.Drop();
        HandleUntil("Disconnected");
        Assert.Equal(["Connected", "1", "2 and", "3 and", "4", "Disconnected"], _happened);
        Assert.Single(_machine.Log, line => line.Contains("116", StringComparison.Ordinal));
    }

    [Fact]
    public void Messages_wait_while_they_are_held_but_not_for_a_server_that_is_gone()
    {
        Connect();
        _client.Messages.Table.On((Command)117, _ => _client.Messages.Hold(2));
        _peer.Write("75 0000" + "73 0001 01" + "75 0000" + "73 0001 02");
        Handle(() => _client.Messages.IsHeld);
        _client.HandleMessages();
        _client.Messages.Update();
        _client.HandleMessages();
        Assert.Equal(["Connected"], _happened);
        _client.Messages.Update();
        HandleUntil("1");
        Assert.True(_client.Messages.IsHeld);

        _machine.Milliseconds += 1000;
        _peer.Drop();
        HandleUntil("Disconnected");
        Assert.Equal(["Connected", "1", "2", "Disconnected"], _happened);
    }

    [Fact]
    public void A_flood_is_spread_over_frames()
    {
        Connect();
        _client.Messages.Table.On((Command)117, message =>
        {
            _happened.Add($"{message.ReadByte()}");
            _machine.Milliseconds += 3;
        });
        _peer.Write("75 0001 01" + "75 0001 02" + "75 0001 03" + "75 0001 04");
        _peer.Drop();
        RawPeer.Await(() => _client.MainConnection.IsLost);
        _client.HandleMessages();
        Assert.Equal(["Connected", "1", "2"], _happened);
        _client.HandleMessages();
        Assert.Equal(["Connected", "1", "2", "3", "4"], _happened);
    }

    [Fact]
    public void Nothing_that_a_server_sends_stops_the_client()
    {
        var random = new Random(4);
        byte[] body = new byte[200];
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100_000; i++)
        {
            random.NextBytes(body);
            _client.Messages.Handle(new Message((sbyte)random.Next(-128, 128), body[..random.Next(body.Length)]));
        }

        _app.RunFrame();
        Assert.InRange(_machine.Log.Count, 0, 1_100);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 500_000_000);
    }

    private void Connect()
    {
        _client.MainConnection.Connect("127.0.0.1", _peer.Port);
        _peer.Greet();
        HandleUntil("Connected");
    }

    private void HandleUntil(string happened) => Handle(() => _happened.Contains(happened));

    private void Handle(Func<bool> until) => RawPeer.Await(() =>
    {
        _client.HandleMessages();
        return until();
    });

    private sealed class Listener(List<string> happened) : IConnectionListener
    {
        public void OnConnectionEvent(ConnectionEventKind kind, ServerConnection connection) => happened.Add(kind.ToString());
    }
}
