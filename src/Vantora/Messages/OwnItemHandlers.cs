using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Net;
using Vantora.Panels;

namespace Vantora.Messages;

/// <summary>What the player wears, carries and keeps in his chest.</summary>
internal sealed class OwnItemHandlers(GameClient client) : IMessageHandlers
{
    public void Register(MessageTable table)
    {
        table.On(BodyItemMessage.All, OnBody);
        table.On(BagItemMessage.All, message => client.Player.Bag.Items = message.ReadItems(client));
        table.On(BagItemMessage.Quantity, message => SetQuantity(message, client.Player.Bag.Items));
        table.On(ChestItemMessage.All, message => client.Player.Chest.Items = message.ReadItems(client));
        table.On(ChestItemMessage.Open, OnChestOpened);
        table.On(ChestItemMessage.Quantity, message => SetQuantity(message, client.Player.Chest.Items));
        table.On(Command.ItemUpdate, OnItem);
        table.On(Command.ItemOptions, OnItemOptions);
    }

    private void OnBody(DataReader message)
    {
        int head = message.ReadShort();
        var items = message.ReadItems(client);
        client.MyChar.Look.HeadId = head;
        client.MyChar.Wear(items);
    }

    /// <summary>Some servers don't say what the player may do there.</summary>
    private void OnChestOpened(DataReader message)
    {
        client.Player.Chest.IsUsable = message.Available > 0 && message.ReadByte() == 1;
        client.Panels.Open(PanelKind.Chest);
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
        var items = (ItemPlace)message.ReadByte() switch
        {
            ItemPlace.Body => client.MyChar.Outfit.Items,
            ItemPlace.Bag => client.Player.Bag.Items,
            _ => [],
        };
        int slot = message.ReadUnsignedByte();
        if (slot >= items.Length || message.ReadItem(client) is not { } item)
            return;
        item.Slot = slot;
        if (item.Attributes.Count == 0)
            item.Attributes = items[slot]?.Attributes ?? [];
        items[slot] = item;
    }

    /// <summary>All that a worn item can do, for its description. The pairs go on to the end of the message.</summary>
    private void OnItemOptions(DataReader message)
    {
        int slot = message.ReadUnsignedByte();
        if (slot >= client.MyChar.Outfit.Items.Length || client.MyChar.Outfit.Items[slot] is not { } item)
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
