using Vantora.Platform;

namespace Vantora.Core;

/// <summary>Lines for the people who maintain the program. The same trouble is told once.</summary>
internal sealed class Log(IMachine machine)
{
    private const int MostKinds = 500;

    /// <summary>Room for a failure and where it happened. Servers choose how long the names in a line are.</summary>
    private const int LongestLine = 4_000;

    /// <summary>What has been told. Failures have room of their own: talkative servers mustn't silence them.</summary>
    private readonly HashSet<string> _failures = [], _lines = [];

    /// <summary>Keeps the lines, too, if the player wants that.</summary>
    public DayLog? File { get; set; }

    public void Write(string line)
    {
        line = Cut(line);
        machine.Log(line);
        File?.Write(line);
    }

    /// <summary>Reports a failure together with what was being done; the same failure of the same work is written once.</summary>
    public void Failure(string work, Exception error)
    {
        string kind = work + ": " + error.GetType().Name;
        if (IsNew(kind, _failures))
            Write($"{kind}: {error.Message}{Environment.NewLine}{error.StackTrace}");
    }

    /// <summary>Writes a line the first time it is given.</summary>
    public void Once(string line)
    {
        if (IsNew(line, _lines))
            Write(line);
    }

    /// <summary>Does a piece of work that may fail without harm to the rest.</summary>
    /// <param name="work">What is being done.</param>
    /// <param name="subject">What it is done to.</param>
    /// <param name="act">A static lambda, so that nothing is allocated.</param>
    public void Guard<T>(string work, T subject, Action<T> act)
    {
        try
        {
            act(subject);
        }
        catch (Exception e)
        {
            Failure(work, e);
        }
    }

    private static string Cut(string line) => line.Length > LongestLine ? line[..LongestLine] + "..." : line;

    private bool IsNew(string kind, HashSet<string> told)
    {
        lock (told)
        {
            if (told.Count > MostKinds || !told.Add(Cut(kind)))
                return false;
            if (told.Count <= MostKinds)
                return true;
        }

        Write($"There is more to tell than {MostKinds} {(told == _failures ? "failures" : "remarks")}: the rest is left out.");
        return false;
    }
}
