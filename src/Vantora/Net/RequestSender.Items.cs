namespace Vantora.Net;

/// <summary>Items: using, buying, selling, trading and combining them, on the ground and on the bean tree.</summary>
internal sealed partial class RequestSender
{
    /// <summary>The slot that stands for "whichever holds an item of this template".</summary>
    public const int AnySlot = 255;

    /// <param name="kind">What happens to the item.</param>
    /// <param name="place">Where it lies.</param>
    /// <param name="slot">Its slot there, or <see cref="AnySlot"/>.</param>
    /// <param name="templateId">Which item, if any slot will do.</param>
    public void SendUseItem(ItemUse kind, ItemPlace place, int slot, int templateId = -1) => Send(Command.UseItem, w =>
    {
        w.WriteByte((int)kind);
        w.WriteByte((int)place);
        w.WriteByte(slot);
        if (slot == AnySlot)
            w.WriteShort(templateId);
    });

    /// <param name="move">From where to where.</param>
    /// <param name="slot">Its slot in the place that it leaves.</param>
    public void SendMoveItem(ItemMove move, int slot) => Send(Command.MoveItem, w =>
    {
        w.WriteByte((int)move);
        w.WriteByte(slot);
    });

    public void SendPickUp(int groundItemId) => Send(Command.PickUp, w => w.WriteShort(groundItemId));

    /// <param name="payment">What the shop gets for it.</param>
    /// <param name="id">The item's kind; in a shop that sells piles, the row.</param>
    /// <param name="quantity">How many.</param>
    public void SendBuy(Payment payment, int id, int quantity = 1) => SendBuy((int)payment, id, quantity);

    /// <summary>Takes a gift that waits for the player, or does without it.</summary>
    public void SendGiftAction(GiftAction action, int row) => SendBuy((int)action, row, quantity: 1);

    /// <summary>Asks what the item would bring, or sells it after the player has agreed.</summary>
    public void SendSell(bool isConfirmed, ItemPlace place, int slot) => Send(Command.Sell, w =>
    {
        w.WriteBoolean(isConfirmed);
        w.WriteByte((int)place);
        w.WriteShort(slot);
    });

    /// <summary>Puts things of the bag together.</summary>
    public void Combine(params IReadOnlyList<int> slots) => Send(CombineMessage.Things, w =>
    {
        w.WriteByte(slots.Count);
        WriteBytes(w, slots);
    });

    /// <param name="action">What to do with the trade.</param>
    /// <param name="target">The other player's id, or the slot that the action is about; <see cref="AnySlot"/> for money.</param>
    /// <param name="quantity">How many items, or how much money, to add.</param>
    public void SendTrade(TradeAction action, int target = 0, int quantity = 0) => Send(Command.Trade, w =>
    {
        w.WriteByte((int)action);
        switch (action)
        {
            case TradeAction.Invite or TradeAction.Accept:
                w.WriteInt(target);
                break;
            case TradeAction.Add:
                w.WriteByte(target);
                w.WriteInt(quantity);
                break;
            case TradeAction.TakeBack:
                w.WriteByte(target);
                break;
        }
    });

    /// <param name="action">What to do with the item on the market.</param>
    /// <param name="number">The item's number on the market.</param>
    /// <param name="currency">To offer and to buy.</param>
    /// <param name="price">To offer and to buy.</param>
    /// <param name="count">How many to offer.</param>
    public void SendConsignment(ConsignmentAction action, int number, MarketCurrency currency = MarketCurrency.Gold, int price = 0, int count = 1) => Send(MarketMessage.Consignment(action), w =>
    {
        w.WriteShort(number);
        if (action is not (ConsignmentAction.Offer or ConsignmentAction.Buy))
            return;
        w.WriteByte((int)currency);
        w.WriteInt(price);
        if (action == ConsignmentAction.Offer)
            w.WriteInt(count);
    });

    public void RequestConsignmentPage(int tab, int page) => Send(MarketMessage.Page, w =>
    {
        w.WriteByte(tab);
        w.WriteByte(page);
    });

    public void HarvestBeans() => Send(BeanTreeMessage.HarvestBeans);

    /// <summary>Asks how the bean tree is.</summary>
    public void RequestBeanTree() => Send(BeanTreeMessage.AskForState);

    /// <summary>Asks for beans in the middle of a fight.</summary>
    public void RequestBeans() => Send(Command.RequestBeans);

    private void SendBuy(int kind, int id, int quantity) => Send(Command.Buy, w =>
    {
        w.WriteByte(kind);
        w.WriteShort(id);
        if (quantity > 1)
            w.WriteShort(quantity);
    });
}

internal enum ItemUse
{
    Use,

    /// <summary>The server asks back before anything is thrown away.</summary>
    ThrowAway,

    /// <summary>The player has agreed to throw it away.</summary>
    Discard,

    /// <summary>The player has agreed to something else that the server asked about an item.</summary>
    Answer,
}

/// <summary>From where to where an item moves.</summary>
internal enum ItemMove
{
    ChestToBag = 0,
    BagToChest = 1,
    BodyToChest = 3,
    BagToBody = 4,
    BodyToBag = 5,
    BagToPet = 6,
    PetToBag = 7,
    BagToCompanion = 8,
    CompanionToBag = 9,
}

internal enum ItemPlace
{
    Body,
    Bag,
    Chest,
}

internal enum Payment
{
    Gold = 0,
    Gems = 1,

    /// <summary>Potential points, or a currency of the shop's own.</summary>
    Other = 3,
}

internal enum GiftAction
{
    Take = 0,
    Delete = 1,
    TakeAll = 2,
}

internal enum MarketCurrency
{
    Gold = 0,
    Gems = 1,
}

internal enum TradeAction
{
    Invite,
    Accept,
    Add,
    Cancel,
    TakeBack,
    Lock,
    Confirm = 7,
}

internal enum ConsignmentAction
{
    Offer = 0,
    Withdraw = 1,
    Collect = 2,
    Buy = 3,
    PushToTop = 5,
}
