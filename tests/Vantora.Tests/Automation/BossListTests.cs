using Vantora.Automation.Bosses;
using Vantora.Client;
using Vantora.LocalServer.Data;
using Vantora.Net;
using Vantora.Platform;
using Vantora.Player;

namespace Vantora.Tests.Automation;

public sealed class BossListTests
{
    /// <summary>Three pages of 100: where the pull ends, and where the page is seen that the player gets.</summary>
    [Theory]
    [InlineData(0, 15, 0, 15)]
    [InlineData(0, 20, 2, -80)]
    [InlineData(0, -20, 1, 80)]
    [InlineData(0, 160, 1, -40)]   // two pages back are one ahead
    [InlineData(2, -70, 0, 30)]
    [InlineData(1, -130, 2, -30)]
    public void A_page_that_is_pulled_far_enough_gives_way_to_the_next(int from, int way, int to, int seenAt)
    {
        var pages = new PageRing();
        pages.Arrange(3, 100);
        pages.GoTo(from);
        Settle(pages);
        pages.Pull(way);
        pages.LetGo(way);
        Assert.Equal((to, seenAt), (pages.Page, pages.ShiftOf(to)));
        Settle(pages);
        Assert.Equal([to], Enumerable.Range(0, 3).Where(page => pages.ShiftOf(page) == 0));
    }

    [Fact]
    public void From_the_last_page_the_way_goes_on_to_the_first()
    {
        var pages = new PageRing();
        pages.Arrange(4, 100);
        pages.GoTo(3);
        Settle(pages);
        pages.GoTo(4);
        pages.Update();
        Assert.True(pages is { Page: 0 } && pages.ShiftOf(0) is > 0 and < 100 && pages.ShiftOf(3) < 0);
        pages.Arrange(1, 100);
        pages.Pull(50);
        Assert.Equal(0, pages.ShiftOf(0));
    }

    /// <summary>The local server has nineteen bosses: one stands alone on the second page.</summary>
    [Fact]
    public void Mouse_and_keys_lead_to_each_boss()
    {
        using var play = new Playing();
        var client = play.Client;
        play.GoTo(Maps.StoneValley, 60);
        client.Requests.SendOpenNpc(17);   // the guard tells who is there
        play.Await(() => client.Canvas.Menu is { IsOpen: true, IsMoving: false });
        play.Press(Key.Enter);
        play.Await(() => client.Canvas.Stages.IsOpen);
        play.Press(Key.Escape);
        play.Await(() => !client.Canvas.Stages.IsOpen);
        play.Press(Key.V);
        play.Await(() => client.Canvas.Stages.IsOpen);
        var bosses = client.Player.Bosses!.Entries;
        Assert.Equal(19, bosses.Length);
        play.Game.Server.AnswersRequests = false;   // nobody goes anywhere

        AssertLeadsTo(0, Key.Left, Key.Enter);
        AssertLeadsTo(7, Key.Right, Key.Down, Key.Enter);
        AssertLeadsTo(7, Key.Up, Key.Up, Key.Down, Key.Enter);
        AssertLeadsTo(13, Key.Down, Key.Down, Key.Enter);
        AssertLeadsTo(18, Key.Right, Key.Right, Key.Right, Key.Right, Key.Right, Key.Enter);
        AssertLeadsTo(18, Key.Up, Key.Down, Key.Enter);
        AssertLeadsTo(0, Key.Right, Key.Enter);
        var card = new BossListLayout(client.Canvas.Width, client.Canvas.Height).Card(17);
        play.Click(card.MiddleX, card.MiddleY);
        play.Frames(50);
        play.Click(card.MiddleX, card.MiddleY);   // the second one of slow hands
        AssertLeadsTo(17);

        play.Press(Key.Escape);
        play.Frames(2);
        Assert.False(client.Canvas.Stages.IsOpen);

        void AssertLeadsTo(int boss, params Key[] keys)
        {
            foreach (var key in keys)
            {
                play.Press(key);
                play.Frames(2);
            }

            play.Frames(2);
            play.Press(Key.Enter);
            var request = play.Game.Server.NextRequest(Command.Challenge);
            play.Await(() => request.IsCompleted);
            Assert.Equal(bosses[boss].Id, request.Result.Read().ReadInt());
        }
    }

    /// <summary>Names that no card has room for, and pictures that don't exist.</summary>
    [Fact]
    public void Lists_of_other_servers_are_shown_as_far_as_there_is_room()
    {
        using var play = new Playing();
        var client = play.Client;
        string longName = string.Concat(Enumerable.Repeat("Đại ", 15));
        client.Player.Bosses = new Ranking("", [.. Enumerable.Range(0, 200).Select(i => new RankedEntry(i, i, new Figure(-1, 32_000 - i % 2 * 32_001, -1, -1), longName, longName, longName))]);
        client.Automation.BossListWindow.Open();
        play.Press(Key.Left);
        play.Frames(5);
        play.Press(Key.Enter);
        play.Frames(5);
        Assert.DoesNotContain(play.Game.Machine.Log, static line => line.Contains("Painting", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(2, "Cóc tướng quân")]
    [InlineData(3, "Cóc tướng quân của đầm sen")]
    public void Of_several_bosses_of_a_kind_each_tells_its_zone(int lines, string name)
    {
        using var machine = new HeadlessMachine();
        var font = new App(machine).Fonts.Names(8, 0);
        string[] places = [.. new[] { 3, 12 }.Select(zone => string.Join(' ', new BossCard(new RankedEntry(1, 1, default!, name, $"Cao Nguyên Lá Phong - Khu {zone}", ""), font, font, 60, lines).Place))];
        Assert.EndsWith("Khu\u00A03", places[0]);
        Assert.EndsWith("Khu\u00A012", places[1]);
    }

    private static void Settle(PageRing pages)
    {
        for (int i = 0; i < 100; i++)
            pages.Update();
    }
}
