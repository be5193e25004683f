using Vantora.LocalServer.Accounts;

namespace Vantora.LocalServer.World;

/// <summary>What somebody has laid before the smith or the cutter, to hear what the work costs.</summary>
internal sealed class ForgeThings(Hero hero, IReadOnlyList<int> slots)
{
    private readonly OwnedItem?[] _things = [.. slots.Select(slot => Belongings.At(hero.Record.Bag, slot))];

    /// <summary>Where it lies in the bag.</summary>
    public IReadOnlyList<int> Slots => slots;

    /// <summary>Until he answers he may trade things away, wear them or eat them, and others may lie in their slots.</summary>
    public bool IsStillThere
    {
        get
        {
            for (int i = 0; i < slots.Count; i++)
            {
                var (seen, now) = (_things[i], Belongings.At(hero.Record.Bag, slots[i]));
                if (now is null ? seen is not null : seen != now with { Quantity = seen?.Quantity ?? 0 })
                    return false;
            }

            return true;
        }
    }
}
