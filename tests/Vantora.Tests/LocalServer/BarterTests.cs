using Vantora.Core;
using Vantora.LocalServer;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;
using KnownItems = Vantora.Data.KnownItems;

namespace Vantora.Tests.LocalServer;

/// <summary>Three players give, take, offer, throw away and pick up whatever they can, in any order, and change maps in between.</summary>
public sealed class BarterTests : IDisposable
{
    private const int Deeds = 80_000, Slots = 9, Pile = 300;

    /// <summary>Most of what one does in a trade is to offer more.</summary>
    private static readonly TradeAction[] TradeSteps =
        [.. Enum.GetValues<TradeAction>(), TradeAction.Accept, TradeAction.Lock, .. Enumerable.Repeat(TradeAction.Add, 8), .. Enumerable.Repeat(TradeAction.Confirm, 8)];

    private readonly LocalGameServer _server = LocalGameServer.Start(new() { Port = 0, TimePasses = false, Seed = 1 });
    private readonly RawClient[] _lines;
    private readonly Random _random = new(1);
    private readonly Action<Hero>[] _deeds;

    public BarterTests()
    {
        _lines = [.. Enumerable.Range(0, 3).Select(_ => new RawClient(_server.Port))];
        _deeds = [Move, Move, Move, Throw, PickUp, PickUp, GiveBean, Disappear, GoToMarket, GoToMarket, GoToMarket, GoToMarket, .. Enumerable.Repeat(Trade, 40)];
    }

    private Hero[] Heroes => [.. _server.Players.Select(static player => player.Hero!)];

    public void Dispose()
    {
        Array.ForEach(_lines, static line => line.Dispose());
        _server.Dispose();
    }

    [Fact]
    public async Task Nothing_is_lost_doubled_or_got_for_nothing() => await _server.Do(() =>
    {
        foreach (var player in _server.Players)
            Enter(player);
        string before = Count();
        var purses = new HashSet<string>();
        for (int i = 0; i < Deeds; i++)
        {
            Pick(_deeds)(Pick(Heroes));
            purses.Add(string.Join(" ", Heroes.Select(static hero => (hero.Record.Gold, hero.Record.Gems, hero.Record.Rubies))));
        }

        Assert.True(purses.Count > 100, "They hardly ever agreed.");
        foreach (var hero in Heroes)
        {
            hero.Record.Bag = [.. hero.Record.Bag, .. new OwnedItem?[100]];
            for (int i = 0; i < Deeds; i++)
            {
                _server.Market.Withdraw(hero, i);
                _server.Market.Collect(hero, i);
            }
        }

        Assert.Equal(before, Count());
    });

    private void Enter(Vantora.LocalServer.Player player)
    {
        int number = _server.Accounts.Characters.Count();
        player.Account = _server.Accounts.RegisterGuest();
        var character = _server.Accounts.CreateCharacter(player.Account, $"Sen{number}", race: 0, head: 127);
        character.Bag = [new(6, UpgradeLevel: number + 1), new(Items.SpiritStone, Pile), new(Items.LotusSeed, Pile), new(KnownItems.GoldBar, Pile), .. new OwnedItem?[Slots - 4]];
        character.Gems = 10_000;
        character.Chest = new OwnedItem?[Slots];
        Ask(player, Command.ChooseCharacter, w => w.WriteInt(character.Id));
        _server.World.Arrive(player.Hero!);
        if (number == 0)
            _server.Clans.Found("Sen", emblem: 0, character.Id);
        else
            _server.Clans.Join(_server.Clans.Search("Sen").Single(), character.Id);
    }

    private void Move(Hero hero) => Ask(hero.Player, Command.MoveItem, w =>
    {
        w.WriteByte((int)Pick(Enum.GetValues<ItemMove>()));
        w.WriteByte(_random.Next(Slots));
    });

    private void Throw(Hero hero) => Ask(hero.Player, Command.UseItem, w =>
    {
        w.WriteByte((int)ItemUse.Discard);
        w.WriteByte((int)Pick(Enum.GetValues<ItemPlace>()));
        w.WriteByte(_random.Next(Slots));
    });

    private void PickUp(Hero hero) => Ask(hero.Player, Command.PickUp, w => w.WriteShort(hero.Zone!.Items.Keys.FirstOrDefault()));

    private void Trade(Hero hero) => Ask(hero.Player, Command.Trade, w =>
    {
        var action = Pick(TradeSteps);
        w.WriteByte((int)action);
        if (action is TradeAction.Invite or TradeAction.Accept)
            w.WriteInt(action == TradeAction.Accept && hero.TradeInvitation is { } friend ? friend : Pick(Heroes).Id);
        else
            w.WriteByte(_random.Next(3) == 0 ? RequestSender.AnySlot : _random.Next(Slots));
        w.WriteInt(Many());
    });

    private void GoToMarket(Hero hero)
    {
        if (_random.Next(4) > 0)
            _server.Market.Open(hero);   // it takes only what it has shown
        Ask(hero.Player, Command.Market, WriteBargain);
    }

    private void WriteBargain(DataWriter w)
    {
        var listing = _server.Market.OnSale.ElementAtOrDefault(_random.Next(10));
        var action = listing is null ? ConsignmentAction.Offer : Pick(Enum.GetValues<ConsignmentAction>());
        bool isOffer = action == ConsignmentAction.Offer;
        w.WriteByte((int)action);
        w.WriteShort(isOffer ? _random.Next(Slots) : listing!.Id);
        w.WriteByte(isOffer ? _random.Next(2) : listing!.IsForGems ? 1 : 0);
        w.WriteInt(isOffer ? _random.Next(1, 10) : listing!.Price);
        w.WriteInt(Many());
    }

    private void GiveBean(Hero hero)
    {
        Ask(Pick(Heroes).Player, Command.ClanMessage, w => w.WriteByte((int)ClanMessageKind.Beans));
        Ask(hero.Player, Command.ClanDonate, w => w.WriteInt(_server.Clans.Of(hero.Id)!.Messages[0].Id));
    }

    private void Disappear(Hero hero)
    {
        if (_random.Next(10) > 0)
            return;
        _server.World.Enter(hero, hero.Zone!.Map.Id, hero.X);
        _server.World.Arrive(hero);
    }

    private void Ask(Vantora.LocalServer.Player player, Command command, Action<DataWriter> write)
    {
        var body = new DataWriter();
        write(body);
        _server.Answer(player, command, body.Written.ToArray());
    }

    private int Many() => _random.Next(2) == 0 ? 1 : _random.Next(Pile);

    private T Pick<T>(T[] any) => any[_random.Next(any.Length)];

    /// <summary>All that the players have, and what lies about.</summary>
    private string Count()
    {
        var records = _server.Accounts.Characters.ToArray();
        var things = records.SelectMany(static r => r.Bag.Concat(r.Chest).Concat(r.Body)).OfType<OwnedItem>().Concat(Heroes[0].Zone!.Items.Values.Select(static item => item.Thing));
        var kinds = things.GroupBy(static item => item with { Quantity = 1 }).Select(static kind => $"{kind.Sum(static item => item.Quantity)} x {kind.Key}");
        return string.Join("\n", kinds.Order(StringComparer.Ordinal).Prepend($"{records.Sum(static r => r.Gold)} gold, {records.Sum(static r => r.Gems + r.Rubies)} gems"));
    }
}
