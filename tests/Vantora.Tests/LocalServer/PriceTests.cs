using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;

namespace Vantora.Tests.LocalServer;

/// <summary>Whoever agrees to a price gets what he has seen, and nothing else.</summary>
public sealed class PriceTests
{
    [Fact]
    public void The_market_gives_no_number_twice()
    {
        var market = new Market(new Archive(null, Assert.Fail), Assert.Fail);
        var seller = Somebody(1, new(Items.SpiritStone), new(Items.TornManual));
        var buyer = Somebody(2);
        market.Offer(seller, 0, isForGems: true, price: 5, count: 1);
        int seen = market.OnSale.Single().Id;
        market.Withdraw(seller, seen);
        market.Offer(seller, 1, isForGems: true, price: 5, count: 1);
        Assert.NotNull(market.Buy(buyer, seen, isForGems: true, price: 5));
        Assert.Null(market.Buy(buyer, market.OnSale.Single().Id, isForGems: true, price: 5));
    }

    [Fact]
    public void The_smith_works_only_on_what_he_has_seen()
    {
        var hero = Somebody(1, new(1), new(Items.SpiritStone, 5));
        var things = new ForgeThings(hero, [0, 1]);
        hero.Record.Bag[1] = new(Items.SpiritStone, 9);
        Assert.True(things.IsStillThere);
        hero.Record.Bag[0] = new(1) { UpgradeLevel = 7 };
        Assert.False(things.IsStillThere);
    }

    /// <summary>Nobody plays him.</summary>
    private static Hero Somebody(int id, params OwnedItem[] bag) => new(player: null!, new CharacterRecord { Id = id, Gems = 100, Bag = [.. bag, null] });
}
