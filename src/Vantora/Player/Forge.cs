using Vantora.Data;

namespace Vantora.Player;

/// <summary>Things of the bag that a villager puts together.</summary>
/// <param name="info">What this forge does, in the server's words.</param>
/// <param name="detail">What it needs.</param>
internal sealed class Forge(string info, string detail)
{
    public string Info { get; } = info;
    public string Detail { get; } = detail;

    /// <summary>What the player has put into it. Each item knows its slot in the bag.</summary>
    public List<Item> Chosen { get; } = [];

    /// <summary>How the last attempt ended; each one is a new object.</summary>
    public ForgeResult? Result { get; set; }

    public bool Holds(Item item) => Chosen.Contains(item);

    /// <summary>The bag has changed: what was chosen is another object now, or gone.</summary>
    public void Follow(Item?[] bag)
    {
        for (int i = Chosen.Count - 1; i >= 0; i--)
        {
            var chosen = Chosen[i];
            if ((uint)chosen.Slot < (uint)bag.Length && bag[chosen.Slot] is { } item && item.Definition == chosen.Definition)
                Chosen[i] = item;
            else
                Chosen.RemoveAt(i);
        }
    }
}

/// <summary>What the player sees of the forge's work.</summary>
/// <param name="Show">Which of the shows, 0 to 6.</param>
/// <param name="Product">Small image of what has been made; -1 for none.</param>
/// <param name="Source">Small image of what it was made from; -1 when the chosen things show it.</param>
/// <param name="NpcId">Kind of the villager who works.</param>
/// <param name="X">Where on the map it happens.</param>
/// <param name="Y">Where on the map it happens.</param>
internal sealed record ForgeResult(int Show, bool IsSuccess, int Product, int Source, int NpcId, int X, int Y);
