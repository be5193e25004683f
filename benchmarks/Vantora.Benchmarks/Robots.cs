using System.Diagnostics;

namespace Vantora.Benchmarks;

/// <summary>What the player's automation costs in a tick of the crowded map, with everything switched on that can be at once.</summary>
internal static class Robots
{
    /// <summary>Milliseconds for the robots of two clients.</summary>
    private const double Longest = 0.2;
    private const int Ticks = 2000;

    public static bool Run()
    {
        using var village = new CrowdedVillage();
        var client = village.Client;
        var brawl = new Brawl(client);
        village.Pass(() => brawl.IsReady);
        var (settings, orders) = (client.Settings, client.Automation.Orders);
        settings.AutoChat.Set("Chào cả nhà");
        client.Automation.ComingBack.RememberPlace();
        foreach (var helper in new[]
        {
            settings.AutoBean, settings.AutoBeanForPet, settings.AutoItem, settings.AutoRevive, orders.AutoKill, orders.WatchesZones, orders.RepeatsChat,
            settings.BossFocus, settings.BossNotices, settings.BossLine, settings.ShowsPeople, settings.ShowsPet,
            orders.ClearsMobs, settings.AutoPick, settings.PicksAll, settings.PicksFar, orders.ComesBack,
        })
        {
            helper.IsOn = true;
        }

        var times = new double[Ticks];
        var allocated = new long[Ticks];
        for (int i = 0; i < Ticks; i++)
        {
            village.Tick();
            long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            client.Automation.Update();
            times[i] = 2 * Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            allocated[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }

        Array.Sort(times);
        Array.Sort(allocated);
        Console.WriteLine($"Robots of two clients: {times[Ticks / 2]:0.000} ms a tick, {times[Ticks * 99 / 100]:0.000} in the slowest hundredth (limit {Longest}), {allocated[Ticks / 2]} bytes allocated (limit 0)");
        return times[Ticks / 2] <= Longest && allocated[Ticks / 2] == 0;
    }
}
