using System.Diagnostics;
using Vantora.Client;
using Vantora.Data;
using Vantora.Desktop;
using Vantora.Draw;

namespace Vantora.Benchmarks;

/// <summary>The open panel with a full bag, beside the same quads handed to the card once more; both until it has painted them.</summary>
internal static class OpenPanel
{
    private const double MostTimes = 1.2;
    private const int Slots = 60, Worn = 17, Rounds = 200, WarmUp = 60;

    public static bool Run()
    {
        string records = Directory.CreateTempSubdirectory("vantora-benchmark-").FullName;
        using var machine = new DesktopMachine(records, Console.Error.WriteLine);
        machine.OpenWindow(_ => (1024, 600));
        var graphics = (RaylibGraphics)machine.Graphics;
        var client = new App(machine).First;
        var scale = client.App.Scale;
        client.MyChar.Outfit.Items = Things(Worn);
        client.Player.Bag.Items = Things(Slots);
        client.Panels.OpenMenu();
        for (int i = 0; i < 60; i++)
            client.Panels.Update();

        var counter = new QuadCounter(graphics);
        client.Panels.Paint(new DrawContext(counter, scale));
        counter.IsCounting = false;
        DrawContext g = new(graphics, scale), alone = new(counter, scale);
        double[] ours = new double[Rounds], bare = new double[Rounds];
        long allocated = 0;
        for (int round = -WarmUp; round < Rounds; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            client.Panels.Update();
            client.Panels.Paint(alone);
            long used = GC.GetAllocatedBytesForCurrentThread() - before;
            double our = Measure(graphics, () => client.Panels.Paint(g));
            double yardstick = Measure(graphics, () => PaintAgain(graphics, counter));
            if (round < 0)
                continue;
            (ours[round], bare[round]) = (our, yardstick);
            allocated = Math.Max(allocated, used);
        }

        Array.Sort(ours);
        Array.Sort(bare);
        double times = ours[Rounds / 2] / bare[Rounds / 2];
        Console.WriteLine($"The open panel, {counter.Drawn.Count} quads: {bare[Rounds / 2]:0.00} ms for the quads alone, {times:0.00} times that by ours (limit {MostTimes}), {allocated} bytes allocated (limit 0)");
        return times <= MostTimes && allocated == 0;
    }

    private static Item[] Things(int count) => [.. Enumerable.Range(0, count).Select(i => new Item
    {
        Definition = new ItemDefinition { DefId = i, Name = $"Áo vải lam {i}", DefType = ItemType.Top },
        Attributes = [new ItemAttribute(new ItemAttributeDefinition(ItemAttributeIds.Upgrade, ""), i % 15)],
        Quantity = 1 + i % 3,
    })];

    private static void PaintAgain(RaylibGraphics graphics, QuadCounter counter)
    {
        foreach (var (texture, a, b, c, d) in counter.Drawn)
            graphics.DrawQuad(texture, a, b, c, d);
    }

    private static double Measure(RaylibGraphics graphics, Action paint)
    {
        long start = Stopwatch.GetTimestamp();
        graphics.BeginFrame();
        paint();
        graphics.EndFrame();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
