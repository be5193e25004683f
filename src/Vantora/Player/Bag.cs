using Vantora.Data;

namespace Vantora.Player;

/// <summary>What the player carries. What he wears is in the outfit of his character.</summary>
internal sealed class Bag
{
    /// <summary>From this slot on, things of a task leave the bag with it.</summary>
    private const int FirstTaskSlot = 4;

    /// <summary>By slot; an empty one is null.</summary>
    public Item?[] Items { get; set; } = [];

    public bool IsFull => Array.IndexOf(Items, null) < 0;

    /// <summary>Something that gives back life and KI.</summary>
    public Item? Bean => Array.Find(Items, static item => item?.Definition is { DefType: ItemType.Bean });

    /// <summary>Gold bars in the last pile of them.</summary>
    public int GoldBarCount => Array.FindLast(Items, static item => item?.Definition?.DefId == KnownItems.GoldBar)?.Quantity ?? 0;

    /// <summary>The first pile of a kind, or null.</summary>
    public Item? Find(int definitionId)
    {
        foreach (var item in Items)
        {
            if (item?.Definition?.DefId == definitionId)
                return item;
        }

        return null;
    }

    /// <summary>Pieces of a kind, in all piles.</summary>
    public int CountOf(int definitionId)
    {
        int count = 0;
        foreach (var item in Items)
        {
            if (item?.Definition?.DefId == definitionId)
                count += Math.Max(1, item.Quantity);
        }

        return count;
    }

    public bool Has(int definitionId) => Find(definitionId) is not null;

    public void RemoveTaskItems()
    {
        for (int i = FirstTaskSlot; i < Items.Length; i++)
        {
            if (Items[i]?.Definition?.DefType == ItemType.Task)
                Items[i] = null;
        }
    }
}
