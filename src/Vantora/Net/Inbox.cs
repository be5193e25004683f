namespace Vantora.Net;

/// <summary>
/// What a connection has for the main thread, in order of arrival. When too much of it waits, the connection stops reading until
/// the game has caught up; the server's own sending then slows down with it.
/// </summary>
internal sealed class Inbox
{
    private const long FullAt = 64 << 20;
    private const int EntrySize = 64;

    private readonly Lock _lock = new();
    private readonly Queue<Delivery> _waiting = [];
    private long _size;
    private TaskCompletionSource? _room;

    public void Add(in Delivery delivery)
    {
        lock (_lock)
        {
            _waiting.Enqueue(delivery);
            _size += SizeOf(delivery);
        }
    }

    public bool TryTake(out Delivery delivery)
    {
        TaskCompletionSource? room = null;
        lock (_lock)
        {
            if (!_waiting.TryDequeue(out delivery))
                return false;
            _size -= SizeOf(delivery);
            if (_room is not null && _size < FullAt / 2)
                (room, _room) = (_room, null);
        }

        room?.SetResult();
        return true;
    }

    /// <summary>Done as soon as there is room for more.</summary>
    public Task HasRoom()
    {
        lock (_lock)
        {
            if (_size < FullAt)
                return Task.CompletedTask;
            _room ??= new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            return _room.Task;
        }
    }

    private static long SizeOf(in Delivery delivery) => EntrySize + (delivery.Message.Body?.Length ?? 0);
}

/// <summary>A message, or news of the link itself.</summary>
internal readonly record struct Delivery(ServerLink Link, Message Message, LinkNews? News = null);

internal sealed record LinkNews(ConnectionEventKind Kind, Exception? Error = null);
