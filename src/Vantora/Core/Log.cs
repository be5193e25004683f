using System.Collections.Concurrent;
using Vantora.Platform;

namespace Vantora.Core;

/// <summary>Lines for the people who maintain the program. The same trouble is told once, then only counted.</summary>
internal sealed class Log(IMachine machine)
{
    private const int RememberedKinds = 500;
    private readonly ConcurrentDictionary<string, int> _told = new();

    /// <summary>Keeps the lines, too, if the player wants that.</summary>
    public DayLog? File { get; set; }

    public void Write(string line)
    {
        machine.Log(line);
        File?.Write(line);
    }

    /// <summary>Reports a failure together with what was being done; the same failure of the same work is written once.</summary>
    public void Failure(string work, Exception error)
    {
        string kind = work + ": " + error.GetType().Name;
        if (FirstTime(kind))
            Write($"{kind}: {error.Message}{Environment.NewLine}{error.StackTrace}");
    }

    /// <summary>Writes a line the first time it is given.</summary>
    public void Once(string line)
    {
        if (FirstTime(line))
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

    private bool FirstTime(string kind) =>
        _told.Count < RememberedKinds && _told.AddOrUpdate(kind, 1, static (_, count) => count + 1) == 1;
}
