using System.Reflection;
using System.Text.Json;
using Vantora.Automation;
using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Core.Settings;
using Vantora.Data;
using Vantora.Front;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;
using Vantora.Panels;
using Vantora.Platform;
using Vantora.Ui;
using Vantora.World.Characters;
using Vantora.World.Hands;
using Vantora.World.Map;

namespace Vantora.Tests.Client;

/// <summary>What belongs to one character goes with him, and comes back only to him.</summary>
public sealed class OwnerTests : IDisposable
{
    private const string First = "TrucXanh", Next = "MaiVang";

    /// <summary>Nobody uses this skill meanwhile.</summary>
    private const int Unlearned = 1000;

    /// <summary>What somebody else finds as the last one has left it. Whoever adds a member that stays says here why.</summary>
    private static readonly Dictionary<string, string[]> Lasting = new()
    {
        ["the client itself"] = ["App", "Profile", "_client", "Clock", "Random", "Input", "_router", "Canvas", "Sounds"],
        ["what is kept on the disk"] = ["Records", "Settings", "Accounts", "Servers"],
        ["the way to the servers"] = ["MainConnection", "AuxConnection", "Requests", "Messages", "SignIn", "AutoSignIn", "Front"],
        ["what servers define for everybody"] = ["Data", "DataSets", "Download", "SmallImages", "NamedImages"],
        ["pictures of frames and buttons"] = ["Frames"],
    };

    private static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    private readonly Playing _play = new(First);

    private GameClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    /// <param name="leavesServer">Otherwise he signs in while the last one is still in the world.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whatever_stays_in_a_client_has_a_reason(bool leavesServer)
    {
        _play.Frames(2);
        var before = Members();
        var forms = Forms();
        if (leavesServer)
            Client.Front.SignIn.ChangeAccount();
        SignIn(Next);
        _play.Frames(2);
        var after = Members();
        Assert.Equal(Lasting.Values.SelectMany(static names => names).Order(), before.Where(pair => ReferenceEquals(pair.Value, after[pair.Key])).Select(static pair => pair.Key).Order());
        Assert.Empty(forms.Intersect(Forms()));   // somebody may have written a password there

        ScreenBase[] Forms() => [Client.Front.Characters, Client.Front.Creation, Client.Front.Registration, Client.Front.TopUp, Client.Front.Form];

        Dictionary<string, object?> Members() => new object[] { Client, Client.Canvas }
            .SelectMany(static owner => owner.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Select(field => (owner, field)))
            .Where(static member => !member.field.FieldType.IsValueType && member.field.GetValue(member.owner) is not null)
            .ToDictionary(static member => member.field.Name.Split('<', '>') is [_, var name, _] ? name : member.field.Name, static member => member.field.GetValue(member.owner));
    }

    [Fact]
    public void What_one_has_ordered_never_happens_to_the_next()
    {
        MakeRich(First);
        GiveOrders();
        Client.Front.SignIn.ChangeAccount();
        SignIn(Next);
        MakeRich(Next);
        var record = _play.Hero(Next).Record;
        string before = Possessions();
        _play.Game.Server.TakeRequests();
        foreach (var (map, column) in ((int, int)[])[(record.Map, record.X / TileMap.TileSize), (Maps.SnowPeak, 8), (Maps.LanternTerrace, 30)])
        {
            _play.GoTo(map, column);
            _play.Pass(20_000);
            Assert.Equal(map, record.Map);
        }

        Assert.Equal(before, Possessions());
        Assert.DoesNotContain(_play.Game.Server.TakeRequests(), static request => request.Command is Command.Chat or Command.WorldChat or Command.ZoneList);

        string Possessions()
        {
            var all = JsonSerializer.SerializeToNode(record)!.AsObject();
            foreach (string own in (string[])["Map", "X", "Hp", "Ki"])
                Assert.True(all.Remove(own));
            return all.ToJsonString();
        }
    }

    [Fact]
    public async Task Who_has_lost_his_line_finds_everything_as_it_was()
    {
        MakeRich(First);
        GiveOrders();
        Client.Canvas.SpeechTicker.ShowSpeech("Mai gặp nhau nhé", new Char(Client) { Name = "HoaSen" }, isYellowName: false);
        Client.Canvas.NoticeTicker.AddNotice("Đến giờ thả đèn");
        int life = _play.Hero(First).Record.BaseHp;
        Client.MyChar.Skills.StartCooldown(Unlearned, 5);
        Client.Panels.Open(PanelKind.Ranking);   // it says farewell to whom it was asked of, and to nobody else
        await _play.Game.Server.DropAll();
        _play.Await(() => Client.Canvas.CurrentScreen == Client.Front.Connect);
        _play.Game.Server.TakeRequests();
        _play.Frames(100);
        SignIn(First);
        Assert.DoesNotContain(_play.Game.Server.TakeRequests(), static request => request.Command == Command.Challenge);
        Assert.Contains(Client.Canvas.SpeechTicker.History, static line => line.Text == "Mai gặp nhau nhé");
        Assert.Equal(5, Client.MyChar.Skills.Uses[Unlearned]);   // the server still makes him wait for it
        Assert.Contains("Đến giờ thả đèn", Client.Canvas.NoticeTicker.History);
        _play.Await(() => Client.Canvas.NoticeTicker.History.Any(static text => text.EndsWith("cửa hàng đã đóng", StringComparison.Ordinal)));
        _play.Await(() => _play.Hero(First).Record.BaseHp > life);
        _play.Await(() => Client.Automation.Orders.Home.Map == Maps.StoneValley);   // the journey to the boss has come to its end
    }

    [Fact]
    public async Task A_fight_goes_on_after_the_connect_screen_and_ends_with_its_map()
    {
        _play.GoTo(Maps.LotusField, 24);
        Client.Automation.AutoFight.IsOn = true;
        await _play.Game.Server.SendToAll(Command.OpenConnectScreen);
        _play.Await(() => Client.Canvas.CurrentScreen == Client.Front.Connect);
        Assert.Equal(0, Client.MyChar.CharId);
        _play.Frames(100);
        SignIn(First);
        Assert.True(Client.Automation.AutoFight.IsOn);
        _play.GoTo(Maps.StoneValley, 24);
        _play.GoTo(Maps.LotusField, 24);
        Assert.False(Client.Automation.AutoFight.IsOn);
    }

    /// <summary>One of each kind that there is.</summary>
    private void GiveOrders()
    {
        var (helpers, orders) = (Client.Automation, Client.Automation.Orders);
        _play.GoTo(Maps.LotusField, 24);
        _play.OnServer(_ => _play.Game.Server.Shopping.Open(_play.Hero(First), "medicine"));
        _play.Await(() => Client.Player.Shop is not null);
        helpers.BulkBuyer.Ask(Client.Player.Shop!.Tabs[0].Offers[0]!);
        Answer("9999");
        helpers.StatRaiser.Ask(StatOwner.Self, Stat.Hp);
        Answer("2000000");
        helpers.Crystals.Ask(new ChosenItem(Client, ItemPlace.Bag, Client.Player.Bag.Items[^1]!.Slot));
        Answer("5");
        foreach (var item in Client.Player.Bag.Items.OfType<Item>())
            helpers.ItemUser.Toggle(item);
        helpers.MobClearing.Choose(Client.World.Mobs[0].TemplateId);
        helpers.Perform(ActionId.GoBack);
        helpers.BossNews.Hear($"BOSS Cóc tướng quân vừa xuất hiện tại {Client.Data.MapNames[Maps.StoneValley]} khu vực 3");
        helpers.BossNews.Locate(helpers.BossNews.Notices[0]);
        Client.Settings.AutoWorldChat.Set("Trúc Xanh tìm người đi săn");
        foreach (var property in typeof(Orders).GetProperties())
        {
            if (property.GetValue(orders) is Switch work)
                work.IsOn = true;
        }

        helpers.InnerPower.Ask("Sức đánh +1% đến 20%");
        Answer("20");
        Client.Automation.AutoFight.IsOn = true;
        var none = new Orders();
        Assert.All(typeof(Orders).GetProperties(), property => Assert.NotEqual(Write(property, none), Write(property, orders)));

        static string Write(PropertyInfo property, Orders orders) => JsonSerializer.Serialize(property.GetValue(orders), WithFields);
    }

    private void Answer(string text)
    {
        _play.Game.Write(text);
        _play.Press(Key.Enter);
        _play.Frames(3);
    }

    private void MakeRich(string name) => _play.OnServer(_ =>
    {
        var hero = _play.Hero(name);
        (hero.Record.Gold, hero.Record.Gems) = (2_000_000_000, 1000);
        hero.Record.Power = hero.Record.Potential = 50_000_000;
        hero.Record.InnerPower = new(ItemAttributes.AttackPercent, 1);
        hero.Record.Bag[^1] = new(12);
        HeroMessages.SendStats(hero);
        HeroMessages.SendMoneyAndVitals(hero);
        HeroMessages.SendBag(hero);
    });

    private void SignIn(string name)
    {
        Client.MainConnection.Connect("127.0.0.1", _play.Game.Server.Port);
        Client.Requests.SendClientType();
        Client.Requests.SendRegister(name, "matkhau", null);
        _play.Frames(5);
        Client.SignIn.Start(new(name, "matkhau"), isGuest: false);
        Client.SignIn.OnServerReady();   // he plays without the server's files
        _play.Await(() => Client.Canvas.CurrentScreen is SelectCharScreen or CreateCharScreen);
        if (Client.Canvas.CurrentScreen is SelectCharScreen { Characters: [var character, ..] })
            Client.Requests.SelectCharacter(character.Id);
        else
            Client.Requests.SendCreateChar(name, 0, 127);
        _play.Await(() => Client.Canvas.CurrentScreen == Client.WorldScreen && Client.MyChar.Status == CharStatus.Stand);
    }
}
