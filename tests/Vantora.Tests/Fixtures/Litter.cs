namespace Vantora.Tests.Fixtures;

/// <summary>Memory that some work leaves behind every time.</summary>
internal static class Litter
{
    private const int Rounds = 5;

    /// <summary>In bytes, of the cleanest round: now and then the runtime needs a little for itself.</summary>
    public static long Of(Action work)
    {
        long least = long.MaxValue;
        for (int i = 0; i < Rounds; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
