using System.Diagnostics;
using Vantora.Core;
using Vantora.Net;
using Vantora.World.Mobs;

namespace Vantora.Benchmarks;

/// <summary>
/// What the server of a crowded map tells, from the bytes of the connection through the game's own handlers. The frames in
/// between, in which the game goes on, don't count.
/// </summary>
internal static class MessageFlood
{
    private const double LeastPerSecond = 1_000_000, MostAllocated = 200;
    private const int Count = 200_000, PerFrame = 100;
    private const int Monsters = 20;

    /// <summary>How many of a hundred messages are of a kind, and what such a message says.</summary>
    private static readonly (Command Command, int Share, Action<DataWriter, int, Random> Write)[] Mix =
    [
        (Command.Move, 50, static (m, who, random) =>
        {
            m.WriteInt(who);
            m.WriteShort(random.Next(300, 900));
            m.WriteShort(300);
        }),
        (Command.MobHit, 20, static (m, _, random) =>
        {
            m.WriteByte(random.Next(Monsters));
            m.WriteDouble(random.Next(1, 1000));
            m.WriteDouble(random.Next(2, 100));
            m.WriteBoolean(random.Next(10) == 0);
            m.WriteByte(-1);
        }),
        (Command.CharacterHp, 15, static (m, who, random) =>
        {
            m.WriteInt(who);
            m.WriteDouble(random.Next(1, 100));
            m.WriteDouble(random.Next(100));
            m.WriteBoolean(false);
            m.WriteByte(-1);
        }),
        (Command.AttackMobs, 14, static (m, who, random) =>
        {
            m.WriteInt(who);
            m.WriteByte(random.Next(3));
            m.WriteByte(random.Next(Monsters));
        }),
        (Command.Chat, 1, static (m, who, _) =>
        {
            m.WriteInt(who);
            m.WriteUTF("Ai đi Đồi Gió Lộng không?");
        }),
    ];

    public static bool Run()
    {
        using var village = new CrowdedVillage();
        var client = village.Client;
        for (int i = 0; i < Monsters; i++)
            client.World.Mobs.Add(new Mob(client, i, 1 + i % 10, client.MyChar.X + i * 12, client.MyChar.Y) { Hp = 1000, MaxHp = 1000 });

        byte[] key = [.. Enumerable.Range(1, 40).Select(i => (byte)(i * 37))];
        var decoder = new FrameDecoder(new HashSet<Command>()) { Key = new KeyStream(key) };
        var stream = new KeyStream(key);
        var random = new Random(1);
        var inbox = new Inbox();
        var times = new double[Count / PerFrame];
        long allocated = 0;
        for (int frame = 0; frame < times.Length; frame++)
        {
            byte[] bytes = Record(random, out int bodies);
            stream.Apply(bytes);
            long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            ReadOnlySpan<byte> left = bytes;
            while (decoder.TryRead(ref left, out var message))
                inbox.Add(new Delivery(null!, message));
            while (inbox.TryTake(out var delivery))
                client.Messages.Handle(delivery.Message);
            times[frame] = Stopwatch.GetElapsedTime(start).TotalSeconds;
            allocated += GC.GetAllocatedBytesForCurrentThread() - before - bodies;
            village.Tick();
        }

        Array.Sort(times);
        double perSecond = PerFrame / times[times.Length / 2], each = allocated / (double)Count;
        Console.WriteLine($"Messages, {Count}: {perSecond:0} a second (at least {LeastPerSecond:0}), {each:0} bytes allocated for each beyond its body (at most {MostAllocated:0})");
        return perSecond >= LeastPerSecond && each <= MostAllocated;
    }

    /// <summary>What comes between two frames.</summary>
    private static byte[] Record(Random random, out int bodies)
    {
        var all = new DataWriter();
        bodies = 0;
        for (int i = 0; i < PerFrame; i++)
        {
            int pick = random.Next(100), kind = 0;
            while ((pick -= Mix[kind].Share) >= 0)
                kind++;
            var body = new DataWriter();
            Mix[kind].Write(body, 1000 + random.Next(CrowdedVillage.People), random);
            all.WriteByte((int)Mix[kind].Command);
            all.WriteShort(body.Written.Length);
            all.Write(body.Written);
            bodies += body.Written.Length;
        }

        return all.Written.ToArray();
    }
}
