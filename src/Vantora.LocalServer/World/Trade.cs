using Vantora.LocalServer.Accounts;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>
/// Two heroes exchange what they offer. Whoever has locked his offer shows it; things change hands when both have seen that and
/// agree. Until then each can call it off.
/// </summary>
internal sealed class Trade(Hero first, Hero second)
{
    public const string CalledOff = "Giao dịch đã bị hủy";

    private readonly Offer _first = new(first), _second = new(second);
    private bool _isOver;

    public void Open()
    {
        first.Trade = second.Trade = this;
        foreach (var (offer, partner) in new[] { (_first, second), (_second, first) })
            offer.Hero.Player.Send(TradeMessage.Opened, m => m.WriteInt(partner.Id));
    }

    public void AddMoney(Hero hero, int amount)
    {
        if (Of(hero) is { IsLocked: false } offer && amount >= 0 && amount <= hero.Record.Gold)
            offer.Money = amount;
    }

    /// <param name="hero">Who offers.</param>
    /// <param name="slot">Where it lies in his bag.</param>
    /// <param name="quantity">How many; 0 for a single thing.</param>
    public void AddItem(Hero hero, int slot, int quantity)
    {
        quantity = quantity == 0 ? 1 : quantity;
        if (Of(hero) is not { IsLocked: false } offer)
            return;
        if (Belongings.At(hero.Record.Bag, slot) is { } item && quantity >= 1 && quantity <= item.Quantity)
            offer.Items[slot] = item with { Quantity = quantity };
        else
            SendTakenBack(hero, slot);   // he has used some of it in the same moment
    }

    public void TakeBack(Hero hero, int slot)
    {
        if (Of(hero) is { IsLocked: false } offer && offer.Items.Remove(slot))
            SendTakenBack(hero, slot);
    }

    public void Lock(Hero hero)
    {
        var offer = Of(hero);
        if (offer.IsLocked)
            return;
        offer.IsLocked = true;
        (hero == first ? second : first).Player.Send(TradeMessage.PartnerLocked, m =>
        {
            m.WriteInt(offer.Money);
            m.WriteByte(offer.Items.Count);
            foreach (var item in offer.Items.Values)
            {
                m.WriteShort(item.Id);
                m.WriteInt(item.Quantity);
                HeroMessages.WriteAttributes(m, item);
            }
        });
    }

    /// <summary>True when everything has changed hands now.</summary>
    public bool Confirm(Hero hero)
    {
        if (!_first.IsLocked || !_second.IsLocked)
            return false;
        Of(hero).IsConfirmed = true;
        return _first.IsConfirmed && _second.IsConfirmed && Complete();
    }

    /// <summary>Whoever has confirmed can't call it off any more, so he may turn to somebody else.</summary>
    public void Abandon(Hero hero)
    {
        if (Of(hero).IsConfirmed)
            End(CalledOff);
    }

    public void End(string reason)
    {
        if (_isOver)
            return;
        _isOver = true;
        foreach (var hero in new[] { first, second })
        {
            hero.Trade = null;
            hero.Player.Send(TradeMessage.Ended);
            hero.Player.Notify(reason);
        }
    }

    private static void SendTakenBack(Hero hero, int slot) => hero.Player.Send(TradeMessage.TakenBack, m => m.WriteByte(slot));

    private Offer Of(Hero hero) => hero == first ? _first : _second;

    private bool Complete()
    {
        if (!_first.IsStillThere || !_second.IsStillThere || !_first.HasRoomFor(_second) || !_second.HasRoomFor(_first))
        {
            End("Giao dịch không thành vì thiếu vật phẩm hoặc hành trang đã đầy");
            return false;
        }

        _first.TakeOut();
        _second.TakeOut();
        _first.PutIn(_second);
        _second.PutIn(_first);
        End("Giao dịch thành công");
        return true;
    }

    private sealed class Offer(Hero hero)
    {
        public Hero Hero => hero;

        public Dictionary<int, OwnedItem> Items { get; } = [];

        public int Money { get; set; }

        public bool IsLocked { get; set; }

        public bool IsConfirmed { get; set; }

        public bool IsStillThere => Money <= hero.Record.Gold && Items.All(offered =>
            Belongings.At(hero.Record.Bag, offered.Key) is { } item && item.Quantity >= offered.Value.Quantity && item with { Quantity = offered.Value.Quantity } == offered.Value);

        /// <summary>What goes makes room for what comes.</summary>
        public bool HasRoomFor(Offer other) =>
            hero.Record.Bag.Count(i => i is null) + Items.Count(offered => hero.Record.Bag[offered.Key]!.Quantity == offered.Value.Quantity) >= other.Items.Count;

        public void TakeOut()
        {
            hero.Record.Gold -= Money;
            foreach (var (slot, item) in Items)
            {
                var owned = hero.Record.Bag[slot]!;
                hero.Record.Bag[slot] = owned.Quantity == item.Quantity ? null : owned with { Quantity = owned.Quantity - item.Quantity };
            }
        }

        public void PutIn(Offer other)
        {
            hero.Record.Gold += other.Money;
            foreach (var item in other.Items.Values)
                Belongings.TryAdd(hero.Record.Bag, item);
            HeroMessages.SendMoneyAndVitals(hero);
            HeroMessages.SendBag(hero);
        }
    }
}
