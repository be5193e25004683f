using Vantora.LocalServer.Accounts;

namespace Vantora.LocalServer.World;

/// <summary>What somebody has laid before the smith or the cutter, to hear what the work costs.</summary>
internal sealed class Anvil(Hero hero, IReadOnlyList<int> places)
{
    private readonly OwnedItem?[] _things = [.. places.Select(place => Belongings.At(hero.Record.Bag, place))];

    /// <summary>Where it lies in the bag.</summary>
    public IReadOnlyList<int> Places => places;

    /// <summary>Until he answers he may trade things away, wear them or eat them, and others may lie in their places.</summary>
    public bool IsStillThere
    {
        get
        {
            for (int i = 0; i < places.Count; i++)
            {
                var (seen, now) = (_things[i], Belongings.At(hero.Record.Bag, places[i]));
                if (now is null ? seen is not null : seen != now with { Quantity = seen?.Quantity ?? 0 })
                    return false;
            }

            return true;
        }
    }
}
