using Vantora.Data;

namespace Vantora.Player;

/// <summary>What the player keeps at home.</summary>
internal sealed class Chest
{
    /// <summary>By slot; an empty one is null.</summary>
    public Item?[] Items { get; set; } = [];

    /// <summary>Slots that hold something.</summary>
    public int Count
    {
        get
        {
            int count = 0;
            foreach (var item in Items)
                count += item is null ? 0 : 1;
            return count;
        }
    }

    /// <summary>Things can be used and thrown away without taking them out first.</summary>
    public bool IsUsable { get; set; }

    /// <summary>Puts piles of the same thing together, and closes the gaps.</summary>
    public void Sort()
    {
        for (int i = 0; i < Items.Length; i++)
        {
            for (int j = i + 1; j < Items.Length; j++)
            {
                if (Items[i] is { } pile && Items[j] is { } other && AreOfOneKind(pile, other))
                {
                    pile.Quantity += other.Quantity;
                    Items[j] = null;
                }
            }
        }

        int free = 0;
        for (int i = 0; i < Items.Length; i++)
        {
            if (Items[i] is not { } item)
                continue;
            Items[i] = null;
            Items[free] = item;
            item.Slot = free++;
        }
    }

    private static bool AreOfOneKind(Item a, Item b) =>
        a.Definition is { IsStackable: true } && a.Definition == b.Definition;
}
