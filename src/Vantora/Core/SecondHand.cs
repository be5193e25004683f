namespace Vantora.Core;

/// <summary>Counts the seconds of whatever runs down. After a stall it goes on with the next one instead of catching up.</summary>
/// <param name="clock">The client's clock.</param>
/// <param name="isDue">The first second counts at once.</param>
internal sealed class SecondHand(GameClock clock, bool isDue = false)
{
    private long _last = isDue ? long.MinValue / 2 : clock.Now;

    public void Restart() => _last = clock.Now;

    /// <summary>Whether another second has passed; it is counted then.</summary>
    public bool Advance()
    {
        if (clock.Now - _last < 1000)
            return false;
        _last = clock.Now;
        return true;
    }
}
