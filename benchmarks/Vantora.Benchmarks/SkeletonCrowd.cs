using System.Diagnostics;
using System.Numerics;
using Raylib_cs;
using Vantora.Client;
using Vantora.Draw;
using Vantora.Draw.Skeletons;
using Vantora.Platform;
using Vantora.Tests.Shared;

namespace Vantora.Benchmarks;

/// <summary>Forty skeletons of thirty bones run in view, one tick a frame, without the graphics card.</summary>
internal static class SkeletonCrowd
{
    private const double Limit = 1;
    private const int Figures = 40, LeastBones = 30;
    private const int Frames = 500, WarmUp = 500;
    private const int Dancer = 3000;
    private const float TickSeconds = 0.02f;

    public static bool Run()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        using var machine = new HeadlessMachine();
        var app = new App(machine);
        var skeleton = Enlarge(app.Skeletons.OfHead(Dancer)!);
        var run = skeleton.Find(["run"]);
        var figures = new MovingSkeleton[Figures];
        for (int i = 0; i < Figures; i++)
        {
            figures[i] = new MovingSkeleton(skeleton);
            figures[i].Play(new SkeletonAction(run, isLooping: true, speed: 1 + i / 100f), blending: 0.1f);
        }

        var g = new DrawContext(machine.Graphics, app.Scale);
        var times = new double[Frames];
        long most = 0;
        for (int frame = -WarmUp; frame < Frames; frame++)
        {
            machine.Graphics.Quads.Clear();
            long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            for (int i = 0; i < Figures; i++)
            {
                figures[i].Update(TickSeconds, isSeen: true);
                figures[i].Paint(g, Matrix3x2.CreateTranslation(i * 10, 200), Colour.White, passed: 0.5f);
            }

            if (frame < 0)
                continue;
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            most = Math.Max(most, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        app.Close();
        Array.Sort(times);
        double median = times[Frames / 2];
        Console.WriteLine($"{Figures} skeletons of {skeleton.Bones.Length} bones, {machine.Graphics.Quads.Count} quads: {median:0.00} ms a frame (limit {Limit}), {most} bytes allocated (limit 0)");
        return median < Limit && most == 0;
    }

    /// <summary>The same figure with all its bones twice, every other picture on the second ones.</summary>
    private static Skeleton Enlarge(Skeleton skeleton)
    {
        int count = skeleton.Bones.Length;
        if (count >= LeastBones)
            return skeleton;
        Bone[] bones = [.. skeleton.Bones, .. skeleton.Bones.Select(bone => bone with { Parent = bone.Parent < 0 ? -1 : bone.Parent + count })];
        Slot[] slots = [.. skeleton.Slots.Select((slot, i) => i % 2 == 0 ? slot : slot with { Bone = slot.Bone + count })];
        var animations = skeleton.Animations.Values.Select(animation => animation with
        {
            Joints = [.. animation.Joints, .. animation.Joints.Select(keys => keys with { Bone = keys.Bone + count })],
        });
        return skeleton with { Bones = bones, Slots = slots, Animations = animations.ToDictionary(animation => animation.Name) };
    }
}
