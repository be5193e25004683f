using Vantora.Platform;

namespace Vantora.Core;

/// <summary>Real time for one client. Game speed changes how many ticks run, never these values.</summary>
internal sealed class GameClock(IMachine machine)
{
    /// <summary>Milliseconds that only grow: for cooldowns, delays and everything that compares two moments.</summary>
    public long Now => machine.Milliseconds;

    /// <summary>Milliseconds since 1970 in UTC: only for moments that the server or a record names.</summary>
    public long WallClock => machine.WallClock;
}
