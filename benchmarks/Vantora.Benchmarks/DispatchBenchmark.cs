using System.Diagnostics;
using Vantora.Client;
using Vantora.Net;
using Vantora.Tests.Platform;

namespace Vantora.Benchmarks;

/// <summary>From the bytes of a connection to the handlers: 200,000 messages in the mix of a crowded map.</summary>
internal static class DispatchBenchmark
{
    private const double LeastPerSecond = 1_000_000;
    private const double MostAllocated = 100;
    private const int Count = 200_000;
    private const int Rounds = 10;
    private const int BufferSize = 64 * 1024;

    /// <summary>Stand for moves, hits, health, texts and item lists; no handler of the game has these commands.</summary>
    private static readonly (Command Command, int Length, int Share)[] Mix =
        [((Command)115, 8, 50), ((Command)116, 14, 25), ((Command)117, 22, 15), ((Command)118, 60, 8), ((Command)119, 900, 2)];

    public static bool Run()
    {
        using var machine = new HeadlessMachine();
        var client = new App(machine).First;
        long sum = 0;
        foreach (var (command, length, _) in Mix)
        {
            client.Messages.Table.On(command, message =>
            {
                for (int read = 4; read <= length; read += 4)
                    sum += message.ReadInt();
            });
        }

        byte[] key = [.. Enumerable.Range(1, 40).Select(i => (byte)(i * 37))];
        byte[] recorded = Record(key, out long bodies);
        double perSecond = 0, allocated = 0;
        for (int round = 0; round < Rounds; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            Play(client, recorded, key);
            perSecond = Math.Max(perSecond, Count / Stopwatch.GetElapsedTime(start).TotalSeconds);
            allocated = (GC.GetAllocatedBytesForCurrentThread() - before - bodies) / (double)Count;
        }

        GC.KeepAlive(sum);
        Console.WriteLine($"Messages, {Count}: {perSecond:0} a second (at least {LeastPerSecond:0}), {allocated:0} bytes allocated for each beyond its body (at most {MostAllocated:0})");
        return perSecond >= LeastPerSecond && allocated <= MostAllocated;
    }

    private static void Play(GameClient client, byte[] recorded, byte[] key)
    {
        var decoder = new FrameDecoder(new HashSet<Command>()) { Key = new KeyStream(key) };
        var inbox = new Inbox();
        for (int at = 0; at < recorded.Length; at += BufferSize)
        {
            ReadOnlySpan<byte> bytes = recorded.AsSpan(at, Math.Min(BufferSize, recorded.Length - at));
            while (decoder.TryRead(ref bytes, out var message))
                inbox.Add(new Delivery(null!, message));
            while (inbox.TryTake(out var delivery))
                client.Messages.Handle(delivery.Message);
        }
    }

    private static byte[] Record(byte[] key, out long bodies)
    {
        var random = new Random(1);
        var stream = new MemoryStream();
        bodies = 0;
        for (int i = 0; i < Count; i++)
        {
            int pick = random.Next(100), kind = 0;
            while ((pick -= Mix[kind].Share) >= 0)
                kind++;
            byte[] frame = new byte[3 + Mix[kind].Length];
            random.NextBytes(frame);
            (frame[0], frame[1], frame[2]) = ((byte)Mix[kind].Command, (byte)(Mix[kind].Length >> 8), (byte)Mix[kind].Length);
            stream.Write(frame);
            bodies += Mix[kind].Length;
        }

        byte[] recorded = stream.ToArray();
        new KeyStream(key).Apply(recorded);
        return recorded;
    }
}
