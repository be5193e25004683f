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
        Register(Client, "hoasen");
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

    [Fact]
    public void Two_clients_sign_in_with_two_accounts_and_share_one_download()
    {
        Register(Client, "hoasen");
        _app.ShowSecond();
        var second = _app.Second!;
        second.Servers.Connect();
        Await(() => second.Canvas.CurrentScreen == second.Front.Connect);
        Assert.False(second.Download.IsNeeded);
        Register(second, "trucxanh");
        Assert.Equal(("hoasen", "trucxanh"), (Client.Accounts.Current?.UserName, second.Accounts.Current?.UserName));
        Assert.True(Client.MainConnection.IsConnected);
        Assert.NotEmpty(second.Data.Parts);
    }

    [Fact]
    public async Task A_lost_line_leads_back_to_the_connect_screen_and_from_there_into_the_game()
    {
        Register(Client, "hoasen");
        _machine.Milliseconds += 1000;
        await _server.DropAll();
        Await(() => Client.Canvas.CurrentScreen == Client.Front.Connect);
        Assert.True(Client.Canvas.Dialogs.IsOpen);
        Assert.False(Client.Canvas.Waiting.IsShown);

        Client.SignIn.Start();
        Await(() => Client.Canvas.CurrentScreen is CreateCharScreen);
    }

    [Fact]
    public async Task A_download_that_loses_its_line_ends_the_program_and_the_next_start_repeats_it()
    {
        Client.Servers.Connect();
        Await(() => Client.Download.IsNeeded);
        await _server.Do(() => _server.AnswersRequests = false);
        Client.Download.Start();
        await _server.SendToAll(Command.Resources, m => m.Write([1, 0, 2]));
        await _server.SendToAll(Command.Resources, m => m.Write([2, 0, 1, (byte)'a', 0, 0, 0, 1, 7]));
        Await(() => Client.Download.FilesDone == 1);
        _machine.Milliseconds += 1000;
        await _server.DropAll();
        Await(() => Client.Canvas.Dialogs.IsOpen);
        Client.Canvas.Dialogs.Current!.CenterCommand!.Action!();
        Assert.True(_machine.HasQuit);

        _app.Close();
        _app = NewApp();
        await _server.Do(() => _server.AnswersRequests = true);
        Register(Client, "hoasen");
    }

    /// <summary>From nothing to the screen where a first character is made.</summary>
    private void Register(GameClient client, string name)
    {
        client.Servers.Connect();
        Await(() => client.Canvas.CurrentScreen == client.Front.Connect);
        if (client.Download.IsNeeded)
            client.Download.Start();
        Await(() => !client.Download.IsNeeded);
        client.SignIn.Register(new Account(name, "Sen$Hồng|1"));
        Await(() => client.Canvas.CurrentScreen is CreateCharScreen);
    }

    private App NewApp() => new(_machine, $"Thử:127.0.0.1:{_server.Port}:0,0,0");

    /// <summary>The server gets its turn in every frame, so that the client's time never runs away from it.</summary>
    private void Await(Func<bool> until) => RawPeer.Await(() =>
    {
        _server.Do(static () => { }).Wait();
        _machine.Milliseconds += 20;
        _app.RunFrame();
        return until();
    });
}
