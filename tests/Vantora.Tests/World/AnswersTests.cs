using Vantora.Client;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;
using Vantora.Player;

namespace Vantora.Tests.World;

/// <summary>What a player asks the local server about comes in as the server means it.</summary>
public sealed class AnswersTests : IDisposable
{
    private readonly Playing _play = new();

    private GameClient Client => _play.Client;
    private PlayerState Player => Client.Player;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Lists_come_when_they_are_asked_for()
    {
        Client.Requests.RequestFlags();
        Client.Requests.RequestZoneList();
        _play.Await(() => Player.Flags.Length > 0 && Player.Travel.Zones.Length > 0);
        Assert.Equal("Cờ lam", Player.Flags[1]?.Definition?.Name);
        Assert.Equal((0, 1), (Player.Travel.Zones[0].Number, Player.Travel.Zones[0].Players));

        _play.OnServer(world =>
        {
            Boards.ShowRanking(Hero, [Hero.Record]);
            Boards.ShowBosses(Hero, world);
            Boards.ShowAchievements(Hero);
        });
        _play.Await(() => Player.Ranking is not null && Player.Bosses is not null && Player.Achievements.Count > 0);
        Assert.Equal((1, Client.MyChar.Name, new Figure(127, -1, 157, 158)), (Player.Ranking!.Entries[0].Rank, Player.Ranking.Entries[0].Name, Player.Ranking.Entries[0].Figure));
    }

    /// <summary>The code itself is nowhere in what the server keeps.</summary>
    [Fact]
    public void A_locked_bag_sells_nothing()
    {
        Client.Requests.SetLockInventory(123456);
        AssertAnswer("Hành trang đã khóa. Hãy nhớ kĩ mã bảo vệ!");
        Client.Requests.SendSell(isConfirmed: true, ItemPlace.Bag, 0);
        Client.Requests.SetLockInventory(654321);
        AssertAnswer("Mã bảo vệ không đúng");
        _play.OnServer(_ => Assert.Equal(Items.LotusSeed, Hero.Record.Bag[0]!.Id));
        Client.Requests.SetLockInventory(123456);
        AssertAnswer("Hành trang đã mở khóa");
        Client.Requests.SendSell(isConfirmed: true, ItemPlace.Bag, 0);
        _play.Await(() => Player.Bag.Items[0] is null);
    }

    private Hero Hero => _play.Hero("TrucXanh");

    private void AssertAnswer(string text) => Assert.Equal(text, _play.Game.ReadMessage());
}
