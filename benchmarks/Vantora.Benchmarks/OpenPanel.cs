using System.Diagnostics;
using Raylib_cs;
using Vantora.Client;
using Vantora.Data;
using Vantora.Desktop;
using Vantora.Draw;

namespace Vantora.Benchmarks;

/// <summary>The open panel with a full bag, beside the same quads from one texture by the bare library; both until the card has painted them.</summary>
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
        var quads = counter.Quads.ToArray();
        var single = Raylib.LoadTextureFromImage(Raylib.GenImageColor(2048, 2048, Raylib_cs.Color.White));
        var g = new DrawContext(graphics, scale);
        double[] ours = new double[Rounds], bare = new double[Rounds];
        long allocated = 0;
        for (int round = -WarmUp; round < Rounds; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            client.Panels.Update();
            client.Panels.Paint(g);
            long used = GC.GetAllocatedBytesForCurrentThread() - before;
            double our = Measure(graphics, () => client.Panels.Paint(g));
            double yardstick = Measure(graphics, () => PaintBare(single, quads));
            if (round < 0)
                continue;
            (ours[round], bare[round]) = (our, yardstick);
            allocated = Math.Max(allocated, used);
        }

        Raylib.UnloadTexture(single);
        Array.Sort(ours);
        Array.Sort(bare);
        double times = ours[Rounds / 2] / bare[Rounds / 2];
        Console.WriteLine($"The open panel, {quads.Length} quads: {bare[Rounds / 2]:0.00} ms by the bare library, {times:0.00} times that by ours (limit {MostTimes}), {allocated} bytes allocated (limit 0)");
        return times <= MostTimes && allocated == 0;
    }

    private static Item[] Things(int count) => [.. Enumerable.Range(0, count).Select(i => new Item
    {
        Definition = new ItemDefinition { DefId = i, Name = $"Áo vải lam {i}", DefType = ItemType.Top },
        Attributes = [new ItemAttribute(new ItemAttributeDefinition(ItemAttributeIds.Upgrade, "", 0), i % 15)],
        Quantity = 1 + i % 3,
    })];

    private static void PaintBare(Texture2D texture, (Rectangle Source, Rectangle Target)[] quads)
    {
        foreach (var (source, target) in quads)
            Raylib.DrawTexturePro(texture, source, target, default, 0, Raylib_cs.Color.White);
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
