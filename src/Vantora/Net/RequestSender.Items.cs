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

    public void SendPickUp(int groundItemId) => Send(Command.PickUp, w => w.WriteShort(groundItemId));

    /// <param name="kind">The way to pay, or what to do with a row of the item box.</param>
    /// <param name="id">An item template, or the row of the item box.</param>
    /// <param name="quantity">How many.</param>
    public void SendBuy(int kind, int id, int quantity = 1) => Send(Command.Buy, w =>
    {
        w.WriteByte(kind);
        w.WriteShort(id);
        if (quantity > 1)
            w.WriteShort(quantity);
    });

    /// <summary>Asks what the item would bring, or sells it after the player has agreed.</summary>
    public void SendSell(bool isConfirmed, ItemPlace place, int slot) => Send(Command.Sell, w =>
    {
        w.WriteBoolean(isConfirmed);
        w.WriteByte((int)place);
        w.WriteShort(slot);
    });

    /// <summary>Puts the chosen items together.</summary>
    public void Combine(int action, params IReadOnlyList<int> slots) => Send(Command.Combine, action, w =>
    {
        if (action != 1)
            return;
        w.WriteByte(slots.Count);
        WriteBytes(w, slots);
    });

    /// <param name="action">What to do with the trade.</param>
    /// <param name="target">The other player's id, or the slot that the action is about; <see cref="AnySlot"/> for money.</param>
    /// <param name="quantity">How many items, or how much money, to add.</param>
    public void SendTrade(TradeAction action, int target = 0, int quantity = 0) => Send(Command.Trade, (int)action, w =>
    {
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
    /// <param name="currency">0 gold, 1 gems; to offer and to buy.</param>
    /// <param name="price">To offer and to buy.</param>
    /// <param name="count">How many to offer.</param>
    public void SendConsignment(ConsignmentAction action, int number, int currency = 0, int price = 0, int count = 1) => Send(Command.Market, (int)action, w =>
    {
        w.WriteShort(number);
        if (action is not (ConsignmentAction.Offer or ConsignmentAction.Buy))
            return;
        w.WriteByte(currency);
        w.WriteInt(price);
        if (action == ConsignmentAction.Offer)
            w.WriteInt(count);
    });

    public void RequestConsignmentPage(int tab, int page) => Send(Command.Market, 4, w =>
    {
        w.WriteByte(tab);
        w.WriteByte(page);
    });

    /// <summary>Harvests the bean tree (1) or asks how it is (2).</summary>
    public void SendBeanTree(int action) => Send(Command.BeanTree, w => w.WriteByte(action));

    /// <summary>Asks for beans in the middle of a fight.</summary>
    public void RequestBeans() => Send(Command.RequestBeans);
}

internal enum ItemUse
{
    Use,
    TakeOff,
    Discard,

    /// <summary>The other answer to a question of the server about an item.</summary>
    Answer,
}

internal enum ItemPlace
{
    Body,
    Bag,
    Chest,
}

internal enum TradeAction
{
    Invite,
    Accept,
    Add,
    Cancel,
    TakeBack,
    Lock,
}

internal enum ConsignmentAction
{
    Offer = 0,
    Withdraw = 1,
    Collect = 2,
    Buy = 3,
    PushToTop = 5,
}
