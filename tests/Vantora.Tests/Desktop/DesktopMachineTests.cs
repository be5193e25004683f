using Vantora.Desktop;

namespace Vantora.Tests.Desktop;

public sealed class DesktopMachineTests
{
    /// <summary>A clock in coarse steps gives some ticks no time and others too much.</summary>
    [Fact]
    public void The_clock_shows_every_millisecond()
    {
        using var machine = new DesktopMachine(Path.GetTempPath(), _ => { });
        long shortest = long.MaxValue, last = machine.Milliseconds;
        for (long end = last + 200; last < end;)
        {
            long now = machine.Milliseconds;
            if (now > last)
                shortest = Math.Min(shortest, now - last);
            last = now;
        }

        Assert.Equal(1, shortest);
    }
}
