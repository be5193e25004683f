using Vantora.Data;

namespace Vantora.World.Characters;

/// <summary>What a character owns and wears. An empty slot is null.</summary>
internal sealed class CharItems
{
    public Item?[] Bag { get; set; } = [];
    public Item?[] Box { get; set; } = [];

    public bool IsBagFull => Array.IndexOf(Bag, null) < 0;

    /// <summary>Worn items by slot.</summary>
    public Item?[] Body { get; set; } = [];

    /// <summary>One list for each tab of the shop that is open.</summary>
    public Item?[][] Shop { get; set; } = [];

    public IReadOnlyList<CharListEntry> Achievements { get; set; } = [];

    /// <summary>Rows of the information tabs that the server fills, with a small image for each.</summary>
    public string[][] InfoTabTexts { get; set; } = [];
    public int[][] InfoTabIds { get; set; } = [];
}
