using Vantora.Core;

namespace Vantora.Tests.Core;

public sealed class LogTests
{
    [Fact]
    public void Whoever_talks_much_is_cut_short_and_failures_are_still_told()
    {
        using var machine = new HeadlessMachine();
        var log = new Log(machine);
        for (int i = 0; i < 1000; i++)
            log.Once($"The server sent picture {i} twice.");
        Assert.Equal(501, machine.Log.Count);
        Assert.EndsWith("the rest is left out.", machine.Log[^1], StringComparison.Ordinal);

        for (int i = 0; i < 2; i++)
            log.Failure("Painting the map", new InvalidOperationException("No tiles."));
        Assert.Equal(502, machine.Log.Count);
        Assert.StartsWith("Painting the map: InvalidOperationException: No tiles.", machine.Log[^1], StringComparison.Ordinal);
    }

    [Fact]
    public void No_line_is_as_long_as_a_server_likes()
    {
        using var machine = new HeadlessMachine();
        var log = new Log(machine);
        log.Write($"host: {new string('h', 30_000)}");
        log.Failure(new string('w', 30_000), new InvalidOperationException());
        Assert.Equal(2, machine.Log.Count);
        Assert.All(machine.Log, static line => Assert.InRange(line.Length, 100, 5_000));
    }
}
