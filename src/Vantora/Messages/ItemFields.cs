using Vantora.Client;
using Vantora.Core;
using Vantora.Data;

namespace Vantora.Messages;

/// <summary>An item as it stands in every list of the protocol.</summary>
internal static class ItemFields
{
    private const int NoItem = -1;

    /// <summary>An item, or null for an empty slot. Of a thing that the client doesn't know, all fields are read and nothing is left.</summary>
    public static Item? ReadItem(this DataReader message, GameClient client)
    {
        int id = message.ReadShort();
        if (id == NoItem)
            return null;
        var item = new Item
        {
            Definition = client.Data.Items.Get(id),
            Quantity = message.ReadInt(),
            InfoText = message.ReadUTF(),
        };
        message.ReadUTF();   // another text, which nothing shows
        item.Attributes = message.ReadAttributes(client);
        if (item.Definition is not null)
            return item;
        client.Log.Once($"The server sent an item of the unknown kind {id}.");
        return null;
    }

    /// <summary>A list with its length before it. Each item knows its slot.</summary>
    public static Item?[] ReadItems(this DataReader message, GameClient client)
    {
        var items = message.ReadArray(message.ReadUnsignedByte(), m => m.ReadItem(client));
        for (int slot = 0; slot < items.Length; slot++)
        {
            if (items[slot] is { } item)
                item.Slot = slot;
        }

        return items;
    }

    /// <summary>Attributes behind their number; one without a text is left out.</summary>
    public static ItemAttribute[] ReadAttributes(this DataReader message, GameClient client) => message.ReadAttributes(client, message.ReadUnsignedByte());

    /// <summary>The same in lists that write -1 for an item without any.</summary>
    public static ItemAttribute[] ReadOptionalAttributes(this DataReader message, GameClient client)
    {
        int count = message.ReadByte();
        return count == -1 ? [] : message.ReadAttributes(client, count);
    }

    private static ItemAttribute[] ReadAttributes(this DataReader message, GameClient client, int count) =>
        [.. message.ReadArray(count, m => ItemAttribute.Create(client.Data.ItemAttributes, m.ReadUnsignedByte(), m.ReadUnsignedShort())).OfType<ItemAttribute>()];
}
