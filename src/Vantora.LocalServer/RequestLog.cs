using Vantora.Core;
using Vantora.Net;

namespace Vantora.LocalServer;

/// <summary>A request as it arrived.</summary>
internal sealed record Request(Player Player, Command Command, byte[] Body)
{
    public DataReader Read() => new(Body);
}

/// <summary>Keeps requests until somebody asks for them, so that a test can wait for what a client sends without missing it.</summary>
internal sealed class RequestLog
{
    private const int MostKept = 4096;

    private readonly Lock _lock = new();
    private readonly LinkedList<Request> _kept = [];
    private readonly List<(Func<Request, bool> Matches, TaskCompletionSource<Request> Result)> _waiting = [];

    public void Add(Request request)
    {
        lock (_lock)
        {
            int waiting = _waiting.FindIndex(w => w.Matches(request));
            if (waiting >= 0)
            {
                _waiting[waiting].Result.SetResult(request);
                _waiting.RemoveAt(waiting);
                return;
            }

            _kept.AddLast(request);
            if (_kept.Count > MostKept)
                _kept.RemoveFirst();
        }
    }

    /// <summary>All requests that nobody has taken yet, in their order.</summary>
    public Request[] TakeAll()
    {
        lock (_lock)
        {
            Request[] all = [.. _kept];
            _kept.Clear();
            return all;
        }
    }

    /// <summary>The oldest request of this kind that nobody has taken yet, or the next one to arrive.</summary>
    public Task<Request> Next(Func<Request, bool> matches)
    {
        lock (_lock)
        {
            for (var node = _kept.First; node is not null; node = node.Next)
            {
                if (!matches(node.Value))
                    continue;
                _kept.Remove(node);
                return Task.FromResult(node.Value);
            }

            var result = new TaskCompletionSource<Request>(TaskCreationOptions.RunContinuationsAsynchronously);
            _waiting.Add((matches, result));
            return result.Task;
        }
    }
}
