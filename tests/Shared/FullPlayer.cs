using Vantora.Client;
using Vantora.Data;
using Vantora.Net;
using Vantora.Player;

namespace Vantora.Tests.Shared;

/// <summary>Gives somebody more of everything, with longer names, than most servers ever send.</summary>
internal static class FullPlayer
{
    private const int Many = 30, ManyTabs = 9;
    private const string LongName = "Người Giữ Ngọn Đèn Cuối Cùng Của Thung Lũng Sương Mai";
    private const string LongText = "Ngày xưa, rồng mây nằm ngủ quanh núi đá. Ai đi ngang cũng nhón chân, sợ làm vỡ giấc mơ của nó. Rồi một đêm giấc mơ biến mất, và từ đó sương không tan nữa.";

    /// <param name="client">Whose player it is.</param>
    /// <param name="things">What lies everywhere.</param>
    public static void Fill(GameClient client, IReadOnlyList<Item> things, ShopKind kind)
    {
        var player = client.Player;
        var look = new Figure(127, -1, 157, 158);
        Offer?[] offers = [.. Enumerable.Range(0, Many).Select(i => new Offer(things[i % things.Count]) { GoldPrice = i % 2 * 1_250_000_000, GemPrice = 12_500, SaleState = (SaleState)(i % 4 - 1) })];
        player.Shop = new Shop(kind, [.. Enumerable.Range(1, ManyTabs).Select(i => new ShopTab("Trang bị", $"cấp {i}", offers) { PageCount = 3 })]);
        player.InfoTabs = [.. Enumerable.Range(1, ManyTabs).Select(i => new InfoTab("Nội tại", $"{i}", [.. Enumerable.Repeat(new InfoRow(539, LongText), Many)]))];
        player.People.Friends = player.People.Enemies = [.. Enumerable.Range(0, Many).Select(i => new Person(i, look, LongName, LongText) { IsOnline = i % 2 == 0 })];
        player.Achievements = [.. Enumerable.Range(0, Many).Select(i => new Achievement { Title = LongName, Subtitle = LongText, Reward = 5000, IsDone = i % 3 > 0, IsClaimed = i % 3 == 1 })];
        player.Ranking = new Ranking(LongName, [.. Enumerable.Range(1, Many).Select(i => new RankedEntry(i, i, look, LongName, LongText, LongText))]);
        player.Travel.Destinations = [.. Enumerable.Repeat(new Destination(LongName, LongText), Many)];
        player.Travel.Region = [.. Enumerable.Range(0, client.Data.MapNames.Length)];
        player.Travel.Zones = [.. Enumerable.Range(0, Many).Select(i => new Zone(i, i % 3, 15, 15) { Leaders = [new(LongName, 1), new("Tẹo", 100)] })];
        player.Flags = [.. things];
        player.Forge = new Forge(LongText, LongText);
        player.Forge.Chosen.AddRange(things);
        player.Trade = new Trade(7, LongName) { GoldGiven = 2_000_000_000, Received = [.. things], GoldReceived = 2_000_000_000 };
        player.Trade.Given.AddRange(things);
        player.Tasks.Current = new GameTask { TaskId = 30, Title = LongName, Description = LongText, CurrentStep = 2, Steps = [.. Enumerable.Repeat(new TaskStep(LongName, LongText, Count: 5, NpcId: 1, MapId: 1), 6)] };
        player.Clan.Info = new ClanInfo { Name = LongName, Slogan = LongText, LeaderName = LongName, PointsText = "1.250.000.000", MemberCount = Many, Level = 9 };
        player.Clan.Found = [.. Enumerable.Repeat(player.Clan.Info, Many)];
        player.Clan.Members.AddRange(Enumerable.Range(0, Many).Select(i => new ClanMember(i, look, LongName, (ClanRole)Math.Min(i, 2), LongText, 99, 99, 99_999, 99_999, 0, 0)));
        for (int i = 0; i < Many; i++)
            player.Clan.Board.Add(new ClanMessage((ClanMessageKind)(i % 3), i, i, LongName, ClanRole.Deputy, 0) { Text = LongText, Beans = 2, BeansWanted = 5, CanAnswer = true });
        player.Bosses = new Ranking(LongName, player.Ranking.Entries);
        for (int i = 0; i < Many; i++)
            client.Canvas.SpeechTicker.ShowSpeech(LongText, new Vantora.World.Characters.Char(client) { Name = LongName }, isYellowName: false);
    }
}
