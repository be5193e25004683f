using Vantora.Core;
using Vantora.Data;
using Vantora.World;

namespace Vantora.Net.Handlers;

/// <summary>What the player wears, carries and keeps in his chest.</summary>
internal sealed class OwnItemHandlers(GameClient client) : IMessageHandlers
{
    public void Register(MessageTable table)
    {
        table.On(Command.BodyItems, 0, OnBody);
        table.On(Command.BagItems, 0, message => SetBag(client.MyChar, message.ReadItems(client)));
        table.On(Command.BagItems, 2, message => SetQuantity(message, client.MyChar.Items.Bag));
        table.On(Command.BoxItems, 0, message => client.MyChar.Items.Box = message.ReadItems(client));
        table.On(Command.BoxItems, 2, message => SetQuantity(message, client.MyChar.Items.Box));
        table.On(Command.ItemUpdate, OnItem);
        table.On(Command.ItemOptions, OnItemOptions);
    }

    /// <summary>Clothes take the place of the people's usual body and legs; the last of a kind is seen.</summary>
    public static void SetBody(Char wearer, Item?[] items)
    {
        wearer.Items.Body = items;
        wearer.Look.SetDefaultParts();
        foreach (var item in items)
        {
            if (item?.Definition is { DefType: ItemType.Top } top)
                wearer.Look.BodyId = top.PartId;
            else if (item?.Definition is { DefType: ItemType.Legs } legs)
                wearer.Look.LegId = legs.PartId;
        }
    }

    public static void SetBag(Char owner, Item?[] items)
    {
        owner.Items.Bag = items;
        foreach (var item in items)
        {
            if (item is { Attributes.Count: > 0 })
                item.CompareValue = owner.Items.CompareWithWorn(item);
        }
    }

    private void OnBody(DataReader message)
    {
        int head = message.ReadShort();
        var items = message.ReadItems(client);
        client.MyChar.Look.HeadId = head;
        SetBody(client.MyChar, items);
    }

    private static void SetQuantity(DataReader message, Item?[] items)
    {
        int slot = message.ReadUnsignedByte(), quantity = message.ReadInt();
        if (slot >= items.Length || items[slot] is not { } item)
            return;
        item.Quantity = quantity;
        if (quantity == 0)
            items[slot] = null;
    }

    /// <summary>One thing has changed. When no attributes are named, it keeps those that it had.</summary>
    private void OnItem(DataReader message)
    {
        var own = client.MyChar.Items;
        var items = message.ReadByte() switch
        {
            0 => own.Body,
            1 => own.Bag,
            _ => [],
        };
        int slot = message.ReadUnsignedByte();
        if (slot >= items.Length || message.ReadItem(client) is not { } item)
            return;
        item.Slot = slot;
        if (item.Attributes.Count == 0)
            item.Attributes = items[slot]?.Attributes ?? [];
        if (item.Attributes.Count > 0)
            item.CompareValue = own.CompareWithWorn(item);
        items[slot] = item;
    }

    /// <summary>All that a worn item can do, for its description. The pairs go on to the end of the message.</summary>
    private void OnItemOptions(DataReader message)
    {
        int slot = message.ReadUnsignedByte();
        if (slot >= client.MyChar.Items.Body.Length || client.MyChar.Items.Body[slot] is not { } item)
            return;
        message.ReadInt();
        message.ReadByte();
        item.DetailAttributes = [];
        while (message.Available >= 3)
        {
            if (ItemAttribute.Create(client.Data.ItemAttributes, message.ReadUnsignedByte(), message.ReadUnsignedShort()) is { } attribute)
                item.DetailAttributes.Add(attribute);
        }
    }
}
