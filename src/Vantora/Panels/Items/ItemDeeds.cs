using System.Collections.Frozen;
using Vantora.Client;
using Vantora.Data;
using Vantora.Net;
using Vantora.World.Hands;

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

/// <summary>What each deed is called and does.</summary>
internal static class ItemDeeds
{
    /// <summary>What is used up for the next level of training.</summary>
    private static readonly int[] Breakthroughs = [1499, 1324, 1325, 1399];

    private const string AlreadyThere = "Đã có vật phẩm này";

    private static readonly FrozenDictionary<ItemDeed, ItemDeedEntry> Entries = new Dictionary<ItemDeed, ItemDeedEntry>
    {
        [ItemDeed.Wear] = Moving(UseCaption, ItemMove.BagToBody),
        [ItemDeed.Use] = new(UseCaption, Use),
        [ItemDeed.TakeOff] = Moving(Texts.TakeOut, ItemMove.BodyToBag),
        [ItemDeed.GiveToPet] = Moving("Cho\nĐạo Lữ", ItemMove.BagToPet),
        [ItemDeed.GiveToCompanion] = Moving("Cho\nNg.iuu", ItemMove.BagToCompanion),
        [ItemDeed.Plant] = new(static (_, _) => "Thêm vào\nĐộng", static (c, chosen) => c.Canvas.Stages.Cave.Plant(chosen)),
        [ItemDeed.Automate] = Listing("AutoItem", static (c, item) => c.Automation.ItemUser.Has(item), static (c, item) => c.Automation.ItemUser.Toggle(item)),
        [ItemDeed.FirstSet] = Listing("Set 1", static (c, item) => c.Automation.BagShortcuts.IsInSet(1, item), static (c, item) => c.Automation.BagShortcuts.ToggleInSet(1, item)),
        [ItemDeed.SecondSet] = Listing("Set 2", static (c, item) => c.Automation.BagShortcuts.IsInSet(2, item), static (c, item) => c.Automation.BagShortcuts.ToggleInSet(2, item)),
        [ItemDeed.ThrowAway] = new(static (_, _) => Texts.TakeOff, static (c, chosen) => chosen.Act(slot => c.MyChar.UseItem(ItemUse.ThrowAway, chosen.Place, slot))),
        [ItemDeed.Sell] = new(static (_, _) => Texts.Sell, static (c, chosen) => chosen.Act(slot => c.Requests.SendSell(isConfirmed: false, chosen.Place, slot))),
        [ItemDeed.Fetch] = Moving(Texts.TakeOut, ItemMove.ChestToBag),
        [ItemDeed.Store] = new(static (_, _) => Texts.PutIntoChestButton, static (c, chosen) =>
            chosen.Act(slot => c.Requests.SendMoveItem(chosen.Place == ItemPlace.Body ? ItemMove.BodyToChest : ItemMove.BagToChest, slot))),
        [ItemDeed.Forge] = new(static (_, _) => Texts.UseToCombine, PutIntoForge),
        [ItemDeed.Offer] = new(static (_, _) => Texts.UseToTrade, OfferInTrade),
    }.ToFrozenDictionary();

    public static ItemDeedEntry Of(ItemDeed deed) => Entries[deed];

    private static ItemDeedEntry Moving(string caption, ItemMove way) => Moving((_, _) => caption, way);

    private static ItemDeedEntry Moving(Func<GameClient, Item, string> caption, ItemMove way) => new(caption, (c, chosen) => chosen.Act(slot => c.Requests.SendMoveItem(way, slot)));

    /// <summary>Puts an item on a list of the automation, or takes it off again.</summary>
    private static ItemDeedEntry Listing(string list, Func<GameClient, Item, bool> isListed, Action<GameClient, Item> toggle) =>
        new((client, item) => (isListed(client, item) ? "Xoá khỏi\n" : "Thêm vào\n") + list, (client, chosen) => toggle(client, chosen.Item!));

    private static string UseCaption(GameClient client, Item item) => Breakthroughs.Contains(item.Definition?.DefId ?? -1) ? "Đột phá" : "Sử dụng";

    private static void Use(GameClient client, ChosenItem chosen) => chosen.Act(slot =>
    {
        client.MyChar.UseItem(ItemUse.Use, chosen.Place, slot);
        if (chosen.Item?.Definition?.DefId is KnownItems.Capsule or KnownItems.SpecialCapsule)
            client.Panels.Close();
    });

    private static void PutIntoForge(GameClient client, ChosenItem chosen) => chosen.Act(slot =>
    {
        if (client.Player.Forge is not { } forge || client.Player.Bag.Items[slot] is not { } item)
            return;
        if (forge.Chosen.Exists(other => other.Definition == item.Definition))
            client.Canvas.Dialogs.ShowMessage(AlreadyThere);
        else
            forge.Chosen.Add(item);
    });

    /// <summary>Of a pile the player says how much he gives.</summary>
    private static void OfferInTrade(GameClient client, ChosenItem chosen) => chosen.Act(slot =>
    {
        if (client.Player.Trade is not { } trade || client.Player.Bag.Items[slot] is not { } item)
            return;
        if (trade.IsLocked)
            client.Canvas.Dialogs.ShowMessage("Vui lòng mở khóa trước khi sử dụng vật phẩm để giao dịch");
        else if (trade.Gives(slot))
            client.Canvas.Dialogs.ShowMessage(AlreadyThere);
        else if (item.Quantity <= 1)
            Add(slot, 0);
        else
            AskCount();

        void AskCount()
        {
            NumberQuestion.Ask(client, "Nhập số lượng muốn giao dịch", NumberQuestion.Count, count => count >= 1 && count <= item.Quantity ? null : Texts.WrongCount, count => chosen.Act(slot => Add(slot, count)));
            client.Canvas.Dialogs.CloseOnce(() => client.Player.Trade != trade);
        }

        void Add(int slot, int count)
        {
            trade.Given.Add(new Item { Definition = item.Definition, Attributes = item.Attributes, Slot = slot, Quantity = Math.Max(1, count) });
            client.Requests.SendTrade(TradeAction.Add, slot, count);
        }
    });
}
