using System.Diagnostics;
using Vantora.Draw;

namespace Vantora.Benchmarks;

/// <summary>What is written over the world in a crowded village, with the graphics card left out: its tick and its picture, while the texts stay.</summary>
internal static class OverWorld
{
    private const double LongestFrame = 0.3;
    private const int Rounds = 500, WarmUp = 200;

    public static bool Run()
    {
        using var village = new CrowdedVillage();
        var client = village.Client;
        var settings = client.Settings;
        settings.ShowsPeople.IsOn = settings.ShowsPet.IsOn = settings.BossNotices.IsOn = settings.BossLine.IsOn = settings.ShowsZoomSlider.IsOn = true;
        client.Pet.IsThere = true;
        Array.Fill(client.Player.EffectOffers, true);
        client.MyChar.Focus.Target = client.World.Characters[0];
        for (int i = 0; i < 5; i++)
            client.Automation.BossNews.Hear($"BOSS Cóc tướng {i} vừa xuất hiện tại Cao Nguyên Lá Phong khu vực {i}");

        var overlay = client.Automation.InfoOverlay;
        var counter = new QuadCounter(village.Machine.Graphics);
        var g = new DrawContext(counter, client.App.Scale);
        double[] times = new double[Rounds];
        long allocated = 0;
        for (int round = -WarmUp; round < Rounds; round++)
        {
            counter.IsCounting = round == -1;
            if (round % 100 == 0)
                overlay.Notices.Add("Đêm hội sen bắt đầu lúc 20 giờ");
            long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            overlay.Update();
            overlay.Paint(g);
            double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            long used = GC.GetAllocatedBytesForCurrentThread() - before;
            if (round < 0)
                continue;
            times[round] = time;
            allocated = Math.Max(allocated, used);
        }

        Array.Sort(times);
        Console.WriteLine($"Over the world, {counter.Quads.Count} quads: {times[Rounds / 2]:0.000} ms a frame (limit {LongestFrame}), {allocated} bytes allocated (limit 0)");
        return times[Rounds / 2] <= LongestFrame && allocated == 0;
    }
}
