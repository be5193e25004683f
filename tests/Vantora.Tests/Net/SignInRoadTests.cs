using Vantora.Core;
using Vantora.LocalServer;
using Vantora.Net;
using Vantora.Tests.Platform;
using Vantora.Ui.Front;

namespace Vantora.Tests.Net;

/// <summary>The whole way from the first connection into the game, played against the local server.</summary>
public sealed class SignInRoadTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly LocalGameServer _server = LocalGameServer.Start(new() { Port = 0, TimePasses = false, Seed = 1, KeepsRequests = true });
    private App _app;

    public SignInRoadTests() => _app = NewApp();

    private GameClient Client => _app.First;

    public void Dispose()
    {
        _app.Close();
        _server.Dispose();
        _machine.Dispose();
    }

    [Fact]
    public void A_new_player_fetches_the_files_registers_and_makes_a_character_and_is_back_at_once_later()
    {
        Client.Servers.Connect();
        Await(() => Client.Download.IsNeeded);
        Assert.Same(Client.Front.Connect, Client.Canvas.CurrentScreen);
        Client.Download.Start();
        Await(() => !Client.Download.IsNeeded);

        Client.SignIn.Register(new Account("hoasen", "Sen$Hồng|1"));
        Await(() => Client.Canvas.CurrentScreen is CreateCharScreen);
        Assert.Equal(3, Client.Data.CharClasses.Length);
        Client.Requests.SendCreateChar("HoaSen", 0, 127);
        Await(() => Client.WorldScreen.KeySlots[0] is not null);
        Assert.Equal("HoaSen", Client.MyChar.Name);
        Assert.True(Client.MyChar.Vitals.Hp > 0);
        Assert.Equal("Áo vải trúc", Client.MyChar.Items.Body[0]?.Definition?.Name);
        Assert.Equal(157, Client.MyChar.Look.BodyId);
        Assert.Equal(10, Client.MyChar.Items.BeanCount);
        Assert.Equal(Client.MyChar.Skills.Current, Client.WorldScreen.KeySlots[0]);

        _app.Close();
        _app = NewApp();
        Assert.Equal(SignInStart.Started, Client.SignIn.Start());
        Await(() => Client.Canvas.CurrentScreen is SelectCharScreen);
        Assert.Equal("HoaSen", Assert.Single(Client.Front.Characters.Characters).Name);
        Assert.False(Client.Download.IsNeeded);
        Assert.NotEmpty(Client.Data.Parts);
    }

    private App NewApp() => new(_machine, $"Thử:127.0.0.1:{_server.Port}:0,0,0");

    private void Await(Func<bool> until) => RawPeer.Await(() =>
    {
        _machine.Milliseconds += 20;
        _app.RunFrame();
        return until();
    });
}
