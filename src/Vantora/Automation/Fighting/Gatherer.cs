using Vantora.Automation.Routines;
using Vantora.Client;
using Vantora.World;

namespace Vantora.Automation.Fighting;

/// <summary>Asks for the things that lie on the map, one after the other; the character needn't go there.</summary>
internal sealed class Gatherer(GameClient client)
{
    private const double BetweenRequests = 0.5;

    /// <summary>What doesn't come after so many requests is left lying.</summary>
    private const int MostTries = 20;

    /// <summary>Without a reason to reach farther, only what lies so near is picked up.</summary>
    private const int Near = 99;

    /// <summary>The effect of this picture reaches across the map.</summary>
    private const int ReachIcon = 4387;

    /// <summary>A pile that takes no more isn't offered any for so long, unless something is taken from it.</summary>
    private const int FullPileMs = 60_000;

    private readonly List<GroundItem> _queue = [];

    /// <summary>The kinds that a full bag hasn't taken, how many of them it had, and when to ask again.</summary>
    private readonly Dictionary<int, (int Count, long Until)> _fullPiles = [];

    public bool IsOn => client.Settings.AutoPick.IsOn && !Me.IsDead && (_queue.Count > 0 || HasWork);

    private Char Me => client.MyChar;

    private bool HasWork
    {
        get
        {
            foreach (var item in client.World.GroundItems)
            {
                if (IsWanted(item))
                    return true;
            }

            return false;
        }
    }

    /// <summary>The player wants a thing to stay where it lies.</summary>
    public static void Leave(GroundItem item) => item.PickTries = MostTries + 1;

    public IEnumerable<Wait> Work()
    {
        try
        {
            foreach (var item in client.World.GroundItems)
            {
                if (IsWanted(item))
                    _queue.Add(item);
            }

            for (int i = 0; i < _queue.Count; i++)
            {
                if (!client.World.GroundItems.Contains(_queue[i]) || !HasRoomFor(_queue[i]))
                    continue;
                client.Requests.SendPickUp(_queue[i].ItemMapId);
                _queue[i].PickTries++;
                yield return Wait.Seconds(BetweenRequests);
                if (client.Player.Bag.IsFull && _queue[i] is { IsTaken: false, Definition: { IsStackable: true, DefId: var kind } } left && client.World.GroundItems.Contains(left))
                    _fullPiles[kind] = (client.Player.Bag.CountOf(kind), client.Clock.Now + FullPileMs);
            }
        }
        finally
        {
            _queue.Clear();
        }
    }

    private bool IsWanted(GroundItem item) =>
        (item.OwnerId <= 0 || item.OwnerId == Me.CharId || client.Settings.PicksAll.IsOn)
        && !item.IsTaken && item.PickTries <= MostTries && !IsFiltered(item) && HasRoomFor(item) && IsInReach(item);

    private bool IsFiltered(GroundItem item) =>
        client.Settings.FiltersPicking.IsOn && item.Definition is { } definition && client.Settings.NeverPicked.Ids.Contains(definition.DefId);

    /// <summary>
    /// A full bag still takes money, and more of what lies in it. How high a pile may grow only the server knows, so that such a
    /// thing is asked for once: the fight waits meanwhile.
    /// </summary>
    private bool HasRoomFor(GroundItem item) => !client.Player.Bag.IsFull
        || item.Definition is { IsMoney: true } || (item is { PickTries: 0, Definition: { IsStackable: true } kind } && MayGrow(kind.DefId));

    private bool MayGrow(int kind) => client.Player.Bag.CountOf(kind) is > 0 and var count
        && !(_fullPiles.TryGetValue(kind, out var pile) && pile.Count == count && client.Clock.Now < pile.Until);

    private bool IsInReach(GroundItem item) => client.Settings.PicksFar.IsOn || client.Automation.Orders.ClearsMobs.IsOn
        || (Math.Abs(Me.X - item.X) <= Near && Math.Abs(Me.Y - item.Y) <= Near) || client.WorldScreen.Hud.Icons.IsRunning(ReachIcon);
}
