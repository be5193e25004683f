using Vantora.Client;
using Vantora.Net;
using Vantora.Panels;
using Vantora.Panels.Clans;
using Vantora.Platform;
using Vantora.Player;

namespace Vantora.Tests.Panels;

/// <summary>Two players of the local server deal with each other from their panels, by keys alone.</summary>
public sealed class PeoplePageTests : IDisposable
{
    private const int Buttons = 0, FirstEntry = 2;

    private readonly Playing _play = new();
    private readonly GameClient _first, _second;

    public PeoplePageTests()
    {
        _first = _play.Client;
        _play.EnterSecond("HoaSen");
        _second = _play.Client;
        _play.OnServer(_ => _play.Hero("TrucXanh").Record.Gold = 50_000);
    }

    public void Dispose() => _play.Dispose();

    [Fact]
    public async Task A_private_message_reaches_whoever_was_chosen_for_it()
    {
        Show(_first);
        Person far = new(101, default, "Na", "") { IsOnline = true }, near = new(102, default, "Tí", "");
        _first.Player.People.Friends = [far, near];
        _first.Panels.Open(PanelKind.Friends);
        _play.Frames(25);
        Press(0);
        ChooseInMenu(Texts.Chat);
        _first.Player.People.Friends = [near, far];
        Answer("Chào Na");

        var request = _play.Game.Server.NextRequest(Command.PrivateChat);
        _play.Await(() => request.IsCompleted);
        Assert.Equal(101, (await request).Read().ReadInt());
    }

    [Fact]
    public void What_is_said_to_everybody_comes_into_the_open_inbox()
    {
        Show(_second);
        _second.Panels.Open(PanelKind.Inbox);
        Show(_first);
        _first.Panels.Open(PanelKind.Inbox);
        _play.Frames(25);
        Press(0);
        Answer("Ai đi săn?");
        _play.Await(() => _second.Panels.Main!.Page.Count == 2 && _second.Canvas.SpeechTicker.History[0].Text == "Ai đi săn?");
    }

    /// <summary>Neither of the two opens the page again to see what the other has done.</summary>
    [Fact]
    public void A_clan_is_founded_joined_helped_and_left_from_the_panel()
    {
        Open(_first);
        Press(Buttons, button: 1);
        Answer("Sen Trắng");
        _play.Await(() => _first.Player.Clan.EmblemImages.Values.Any(images => images.Length > 0));
        Tap(Key.Down);
        Tap(Key.Enter);
        _play.Await(() => _first.Player.Clan is { Info: { Name: "Sen Trắng", EmblemId: 1 }, Role: 0 });

        Open(_second);
        _play.Await(() => Rows(_second) == 1);
        Press(FirstEntry);
        ChooseInMenu(Texts.AskToJoin);
        _play.Await(() => Rows(_first) == 1);

        Show(_first);
        Press(FirstEntry, button: 1);
        _play.Await(() => _second.Player.Clan is { Info.Name: "Sen Trắng", Role: ClanRole.Member });

        Show(_second);
        Press(Buttons, button: 1);
        _play.Await(() => _first.Player.Clan.Board.Messages[0] is { Kind: ClanMessageKind.Beans });
        Show(_first);
        Press(FirstEntry, button: 0);
        _play.Await(() => _second.Player.Clan.Board.Messages[0] is { Beans: 1 });

        Press(Buttons, button: 0);
        Answer("Chào cả nhà");
        _play.Await(() => _second.Player.Clan.Board.Messages[0] is { Text: "Chào cả nhà" });

        Press(Buttons, button: 2);
        Press(FirstEntry + 1);
        ChooseInMenu(Texts.MakeDeputy);
        _play.Await(() => _second.Player.Clan.Role == ClanRole.Deputy);

        Show(_second);
        Press(Buttons, button: 2);
        Press(Buttons, button: 1);
        Tap(Key.F1);
        _play.Await(() => _second.Player.Clan.Info is null && _first.Player.Clan.Members.Count == 1);
        _play.Await(() => Rows(_second) == 1);
    }

    private static int Rows(GameClient client) => client.Panels.Main!.Page.Count - FirstEntry;

    private void Show(GameClient client)
    {
        if (_play.Client != client)
            _play.Game.App.ShowOther(_play.Client);
        _play.Frames(5);
    }

    private void Open(GameClient client)
    {
        Show(client);
        client.Panels.Open<ClanPage>(PanelKind.MainMenu);
        _play.Frames(25);
    }

    private void Tap(Key key)
    {
        _play.Press(key);
        _play.Frames(5);
    }

    /// <summary>Goes to a row with the arrow keys, to one of its buttons, and presses it.</summary>
    private void Press(int row, int button = 0)
    {
        var panel = _play.Client.Panels.Main!;
        do
            Tap(panel.Chosen < row ? Key.Down : Key.Up);
        while (panel.Chosen != row);
        for (int i = 0; i < button; i++)
            Tap(Key.Right);
        Tap(Key.Enter);
        _play.Frames(10);
    }

    private void Answer(string text)
    {
        _play.Game.Write(text);
        Tap(Key.Enter);
        _play.Frames(20);
    }

    private void ChooseInMenu(string caption)
    {
        var menu = _play.Client.Canvas.Menu;
        _play.Await(() => menu is { IsOpen: true, IsMoving: false });
        while (menu.Choices[Math.Max(0, menu.Selected)].Caption != caption)
            Tap(Key.Right);
        Tap(Key.Enter);
        _play.Frames(20);
    }
}
