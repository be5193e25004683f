using Vantora.Data;

namespace Vantora.World.Characters;

/// <summary>What a character wears.</summary>
internal sealed class Outfit
{
    /// <summary>Worn items by slot; an empty slot is null.</summary>
    public Item?[] Items { get; set; } = [];

    public bool Has(int definitionId) => Array.Exists(Items, item => item?.Definition?.DefId == definitionId);

    /// <summary>How much an item's first attribute exceeds that of the worn item of its kind; -1 without attributes, 0 for what isn't worn.</summary>
    public int Compare(Item item)
    {
        if (!item.IsWearable)
            return 0;
        if (item.Attributes.Count == 0)
            return -1;
        var worn = Array.Find(Items, other => other is { Attributes.Count: > 0 } && other.Definition?.DefType == item.Definition?.DefType);
        return item.Attributes[0].Param - (worn?.Attributes[0].Param ?? 0);
    }
}
