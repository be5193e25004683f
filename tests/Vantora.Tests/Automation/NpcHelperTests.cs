using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;
using Vantora.Platform;
using Vantora.Ui;
using Vantora.World.Hands;

namespace Vantora.Tests.Automation;

/// <summary>Helpers that go through the menus of villagers again and again.</summary>
public sealed class NpcHelperTests : IDisposable
{
    private readonly Playing _play = new();

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Lots_are_drawn_until_the_gold_runs_low()
    {
        var client = _play.Client;
        GiveGold(200_020_000);
        _play.GoTo(Maps.LanternTerrace, 30);
        client.Automation.Orders.LuckyWheel.IsOn = true;
        _play.Await(() => !client.Automation.Orders.LuckyWheel.IsOn);
        Assert.InRange(_play.Hero(client.MyChar.Name).Record.Gold, 199_990_000, 200_000_000);
    }

    [Fact]
    public void Stars_are_set_until_there_are_as_many_as_the_player_wants()
    {
        var client = _play.Client;
        GiveGold(2_000_000_000);
        _play.GoTo(Maps.SnowPeak, 8);   // beside the cutter, far from those who would strike him down
        client.Automation.Orders.Crystals.IsOn = true;
        var thing = client.Player.Bag.Items[^1]!;
        client.Automation.Crystals.Ask(new ChosenItem(client, ItemPlace.Bag, thing.Slot));
        Answer("3");
        _play.Await(() => _play.Hero(client.MyChar.Name).Record.Bag[thing.Slot]!.StarSlots == 3);
        _play.Frames(100);
        var cut = _play.Hero(client.MyChar.Name).Record.Bag[thing.Slot]!;
        Assert.Equal((3, 3), (cut.StarSlots, cut.StarsLit));
        Assert.Equal(15, Belongings.Bonus([cut], ItemAttributes.Defence));   // 12 without them
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 5)]
    [InlineData(4, 1)]
    public void A_thing_like_it_that_takes_its_place_gets_no_stars(int level, int stars)
    {
        var client = _play.Client;
        GiveGold(2_000_000_000);
        _play.GoTo(Maps.SnowPeak, 8);
        client.Automation.Orders.Crystals.IsOn = true;
        int slot = client.Player.Bag.Items[^1]!.Slot;
        client.Automation.Crystals.Ask(new ChosenItem(client, ItemPlace.Bag, slot));
        Answer("8");
        _play.Await(() => client.Automation.Crystals.Stars == 1);
        var hero = _play.Hero(client.MyChar.Name);
        var other = new OwnedItem(12, UpgradeLevel: level) { StarSlots = stars, StarsLit = stars };
        _play.OnServer(_ =>
        {
            hero.Record.Bag[slot] = other;
            HeroMessages.SendBag(hero);
        });
        _play.Frames(300);
        Assert.Equal(other, hero.Record.Bag[slot]);
    }

    [Fact]
    public void A_power_is_awakened_until_it_is_strong_enough()
    {
        var client = _play.Client;
        GiveGold(10_000_000);
        client.Automation.InnerPower.Ask("Sức đánh +1% đến 20%");
        Answer("21");
        Assert.False(client.Automation.InnerPower.IsOn);
        client.Automation.InnerPower.Ask("Sức đánh +1% đến 20%");
        Answer("10");
        bool isUsed = false;
        client.Canvas.Menu.Open([new Choice("Sử dụng", () => isUsed = true)]);
        _play.Frames(200);
        Assert.Equal((true, false), (client.Canvas.Menu.IsOpen, isUsed));
        client.Canvas.Menu.Close();
        _play.Await(() => !client.Automation.InnerPower.IsOn);
        Assert.True(_play.Hero(client.MyChar.Name).Record.InnerPower is { Attribute: ItemAttributes.AttackPercent, Value: >= 10 });
    }

    [Theory]
    [InlineData(500, false)]
    [InlineData(10_000_000, true)]
    public void Awakening_ends_without_gold_and_when_the_player_has_had_enough(long gold, bool isStopped)
    {
        var client = _play.Client;
        GiveGold(gold);
        client.Automation.InnerPower.Ask("Sức đánh +1% đến 21%");
        Answer("21");   // more than the server has
        Assert.True(client.Automation.InnerPower.IsOn);
        _play.Await(() => client.Canvas.Menu.IsOpen);
        if (isStopped)
            _play.Press(Key.Q);
        _play.Await(() => !client.Automation.InnerPower.IsOn);
        _play.Frames(100);
        Assert.False(client.Canvas.Menu.IsOpen);
        Assert.True(client.Player.Purse.Gold > 0);
    }

    private void Answer(string text)
    {
        _play.Game.Machine.Type(text);
        _play.Frames(3);
        _play.Press(Key.Enter);
        _play.Frames(3);
    }

    private void GiveGold(long gold) => _play.OnServer(_ =>
    {
        var hero = _play.Hero(_play.Me.Name);
        hero.Record.Gold = gold;
        hero.Record.Bag[^1] = new(12);
        HeroMessages.SendMoneyAndVitals(hero);
        HeroMessages.SendBag(hero);
    });
}
