using Vantora.Data;

namespace Vantora.World.Characters;

/// <summary>What a character owns and wears. An empty slot is null.</summary>
internal sealed class CharItems
{
    private const int GoldBar = 457;

    public Item?[] Bag { get; set; } = [];
    public Item?[] Box { get; set; } = [];

    public bool IsBagFull => Array.IndexOf(Bag, null) < 0;

    /// <summary>Something in the bag that gives back life and KI.</summary>
    public Item? Bean => Array.Find(Bag, static item => item?.Definition is { DefType: ItemType.Bean });

    /// <summary>Beans in the bag.</summary>
    public int BeanCount
    {
        get
        {
            int count = 0;
            foreach (var item in Bag)
            {
                if (item?.Definition?.DefType == ItemType.Bean)
                    count += item.Quantity;
            }

            return count;
        }
    }

    /// <summary>Gold bars in the last pile of them.</summary>
    public int GoldBarCount => Array.FindLast(Bag, static item => item?.Definition?.DefId == GoldBar)?.Quantity ?? 0;

    /// <summary>Worn items by slot.</summary>
    public Item?[] Body { get; set; } = [];

    public bool Wears(int definitionId) => Array.Exists(Body, item => item?.Definition?.DefId == definitionId);

    /// <summary>One list for each tab of the shop that is open.</summary>
    public Item?[][] Shop { get; set; } = [];

    public IReadOnlyList<CharListEntry> Achievements { get; set; } = [];

    /// <summary>Fills the bag; each thing in it is compared with what is worn.</summary>
    public void Carry(Item?[] bag)
    {
        Bag = bag;
        foreach (var item in bag)
        {
            if (item is { Attributes.Count: > 0 })
                item.CompareValue = CompareWithWorn(item);
        }
    }

    /// <summary>How much an item's first attribute exceeds that of the worn item of its kind; -1 without attributes, 0 for what isn't worn.</summary>
    public int CompareWithWorn(Item item)
    {
        if (!item.IsWearable)
            return 0;
        if (item.Attributes.Count == 0)
            return -1;
        var worn = Array.Find(Body, other => other is { Attributes.Count: > 0 } && other.Definition?.DefType == item.Definition?.DefType);
        return item.Attributes[0].Param - (worn?.Attributes[0].Param ?? 0);
    }

    /// <summary>Puts piles of the same thing in the chest together, and closes the gaps.</summary>
    public void SortBox()
    {
        for (int i = 0; i < Box.Length; i++)
        {
            for (int j = i + 1; j < Box.Length; j++)
            {
                if (Box[i] is { } pile && Box[j] is { } other && AreOfOneKind(pile, other))
                {
                    pile.Quantity += other.Quantity;
                    Box[j] = null;
                }
            }
        }

        int free = 0;
        for (int i = 0; i < Box.Length; i++)
        {
            if (Box[i] is not { } item)
                continue;
            Box[i] = null;
            Box[free] = item;
            item.Slot = free++;
        }
    }

    private static bool AreOfOneKind(Item a, Item b) =>
        a.Definition is { IsStackable: true } && a.Definition == b.Definition && a.StackMark == b.StackMark && !a.NoMerge && !b.NoMerge;
}
