using System.Collections.Frozen;
using Vantora.Client;
using Vantora.Data;
using Vantora.Net;

namespace Vantora.Panels.Items;

/// <summary>Everything that a menu may offer to do with an item.</summary>
internal enum ItemDeed
{
    Wear,
    Use,
    TakeOff,
    GiveToPet,
    GiveToCompanion,

    /// <summary>Let it grow in the gem cave.</summary>
    Plant,

    /// <summary>Have it used by itself, or no longer.</summary>
    Automate,

    /// <summary>Add it to a set of clothes that one key puts on, or take it out.</summary>
    FirstSet,
    SecondSet,
    ThrowAway,
    Sell,
    Store,
    Fetch,
    Forge,
    Offer,
}

/// <param name="Caption">What the entry says.</param>
/// <param name="Act">What it does.</param>
internal sealed record ItemDeedEntry(Func<GameClient, Item, string> Caption, Action<GameClient, ChosenItem> Act);

/// <summary>The deeds that exist. Menus leave out what has no line here.</summary>
internal static class ItemDeeds
{
    /// <summary>What is used up for the next level of training.</summary>
    private static readonly int[] Breakthroughs = [1499, 1324, 1325, 1399];

    /// <summary>Opening one of these leads to a list of maps, which needs the panel's place.</summary>
    private static readonly int[] Capsules = [193, 194];

    private static readonly FrozenDictionary<ItemDeed, ItemDeedEntry> Entries = new Dictionary<ItemDeed, ItemDeedEntry>
    {
        [ItemDeed.Wear] = Moving(UseCaption, ItemMove.BagToBody),
        [ItemDeed.Use] = new(UseCaption, Use),
        [ItemDeed.TakeOff] = Moving(Texts.TakeOut, ItemMove.BodyToBag),
        [ItemDeed.GiveToPet] = Moving("Cho\nĐạo Lữ", ItemMove.BagToPet),
        [ItemDeed.GiveToCompanion] = Moving("Cho\nNg.iuu", ItemMove.BagToCompanion),
        [ItemDeed.Automate] = Listing("AutoItem", static (c, item) => c.Automation.Items.Has(item), static (c, item) => c.Automation.Items.Toggle(item)),
        [ItemDeed.FirstSet] = Listing("Set 1", static (c, item) => c.Automation.Bag.IsInSet(1, item), static (c, item) => c.Automation.Bag.ToggleInSet(1, item)),
        [ItemDeed.SecondSet] = Listing("Set 2", static (c, item) => c.Automation.Bag.IsInSet(2, item), static (c, item) => c.Automation.Bag.ToggleInSet(2, item)),
        [ItemDeed.ThrowAway] = new(static (_, _) => Texts.TakeOff, static (c, chosen) => c.MyChar.UseItem(ItemUse.ThrowAway, chosen.Place, chosen.Slot)),
    }.ToFrozenDictionary();

    public static ItemDeedEntry? Find(ItemDeed deed) => Entries.GetValueOrDefault(deed);

    private static ItemDeedEntry Moving(string caption, ItemMove way) => Moving((_, _) => caption, way);

    private static ItemDeedEntry Moving(Func<GameClient, Item, string> caption, ItemMove way) => new(caption, (c, chosen) => c.Requests.SendMoveItem(way, chosen.Slot));

    /// <summary>Puts an item on a list of the automation, or takes it off again.</summary>
    private static ItemDeedEntry Listing(string list, Func<GameClient, Item, bool> isListed, Action<GameClient, Item> toggle) =>
        new((client, item) => (isListed(client, item) ? "Xoá khỏi\n" : "Thêm vào\n") + list, (client, chosen) => toggle(client, chosen.Item));

    private static string UseCaption(GameClient client, Item item) => Breakthroughs.Contains(item.Definition?.DefId ?? -1) ? "Đột phá" : "Sử dụng";

    private static void Use(GameClient client, ChosenItem chosen)
    {
        client.MyChar.UseItem(ItemUse.Use, chosen.Place, chosen.Slot);
        if (Capsules.Contains(chosen.Item.Definition?.DefId ?? -1))
            client.Panels.Close();
    }
}
