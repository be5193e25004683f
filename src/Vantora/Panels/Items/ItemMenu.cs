using Vantora.Client;
using Vantora.Data;
using Vantora.Net;
using Vantora.Ui;
using Vantora.World.Hands;

namespace Vantora.Panels.Items;

/// <summary>Where the player chose an item, and who is with him.</summary>
/// <param name="Main">What the panel at the left edge shows.</param>
/// <param name="Side">The panel in which the item lies.</param>
/// <param name="Place">What it lies in.</param>
internal readonly record struct ItemSituation(PanelKind Main, PanelSide Side, ItemPlace Place)
{
    public bool HasPet { get; init; }
    public bool HasCompanion { get; init; }
    public bool IsCaveOpen { get; init; }

    /// <summary>Things can be used and thrown away from the chest, too.</summary>
    public bool IsChestUsable { get; init; }
}

/// <summary>What can be done with an item.</summary>
internal static class ItemMenu
{
    /// <summary>Things that are used by themselves, besides food and whatever comes in piles.</summary>
    private const int AlwaysAutomatic = 380;

    public static IEnumerable<ItemDeed> Deeds(Item item, ItemSituation situation)
    {
        var (main, _, place) = situation;
        return (main, place) switch
        {
            (PanelKind.Chest, ItemPlace.Chest) => [ItemDeed.Fetch, .. UsableInChest([ItemDeed.Use])],
            (PanelKind.Chest, ItemPlace.Body) => [ItemDeed.Store, .. UsableInChest([])],
            (PanelKind.Chest, _) => [ItemDeed.Store, item.IsWearable ? ItemDeed.Wear : ItemDeed.Use, .. UsableInChest([])],
            (PanelKind.Forge or PanelKind.Trade, ItemPlace.Body) => [ItemDeed.TakeOff],
            (PanelKind.Forge, _) => [ItemDeed.Forge],
            (PanelKind.Trade, _) => [ItemDeed.Offer],
            (PanelKind.Shop, ItemPlace.Body or ItemPlace.Bag) when situation.Side == PanelSide.Left => [ItemDeed.Sell],
            (_, ItemPlace.Body) => [ItemDeed.TakeOff, .. Sets(item), .. Parting(situation)],
            _ when item.IsWearable => [ItemDeed.Wear, .. Followers(situation), .. Sets(item), .. Parting(situation)],
            _ => [ItemDeed.Use, .. Extras(item, situation), .. Parting(situation)],
        };

        IEnumerable<ItemDeed> UsableInChest(IEnumerable<ItemDeed> uses) => situation.IsChestUsable ? [.. uses, ItemDeed.ThrowAway] : [];
    }

    /// <summary>The menu's entries; none for an empty slot.</summary>
    public static Choice[] Choices(GameClient client, ChosenItem chosen, ItemSituation situation) => chosen.Item is not { } item ? [] :
    [
        .. from deed in Deeds(item, situation)
           let entry = ItemDeeds.Of(deed)
           select new Choice(entry.Caption(client, item), () =>
           {
               if (client.MyChar.IsDead)
                   client.Canvas.NoticeTicker.AddNotice(Texts.NotWhileExhausted);
               else
                   entry.Act(client, chosen);
           }),
    ];

    private static IEnumerable<ItemDeed> Followers(ItemSituation situation)
    {
        if (situation.HasPet)
            yield return ItemDeed.GiveToPet;
        if (situation.HasCompanion)
            yield return ItemDeed.GiveToCompanion;
    }

    private static IEnumerable<ItemDeed> Sets(Item item) =>
        item.Definition is { DefType: >= ItemType.Top and <= ItemType.Pendant } ? [ItemDeed.FirstSet, ItemDeed.SecondSet] : [];

    private static IEnumerable<ItemDeed> Extras(Item item, ItemSituation situation)
    {
        if (situation.IsCaveOpen && item.Definition is { DefId: >= KnownItems.FirstCaveGem and <= KnownItems.LastCaveGem })
            yield return ItemDeed.Plant;
        if (item.Quantity > 1 || item.Definition is { DefType: ItemType.Food or ItemType.AlsoFood } or { DefId: AlwaysAutomatic })
            yield return ItemDeed.Automate;
    }

    private static IEnumerable<ItemDeed> Parting(ItemSituation situation) => situation switch
    {
        { Main: PanelKind.Pet or PanelKind.Companion } => [],
        { Side: PanelSide.Right } => [ItemDeed.Sell],
        _ => [ItemDeed.ThrowAway],
    };
}
