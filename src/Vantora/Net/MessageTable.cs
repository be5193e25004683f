using Vantora.Core;

namespace Vantora.Net;

/// <summary>Handlers of one subject: a class in <c>Messages</c>.</summary>
internal interface IMessageHandlers
{
    void Register(MessageTable table);
}

/// <summary>Which method handles which message. Some commands are families: their first byte names the member.</summary>
internal sealed class MessageTable(Log log)
{
    private readonly Action<DataReader>?[] _handlers = new Action<DataReader>?[256];
    private readonly Dictionary<FamilyMember, Action<DataReader>> _members = [];

    public void On(Command command, Action<DataReader> handler)
    {
        ref var slot = ref _handlers[(byte)command];
        if (slot is not null)
            throw new InvalidOperationException($"Command {command} already has a handler.");
        slot = handler;
    }

    /// <summary>Handles one member of a family; the member's byte is read already.</summary>
    public void On(FamilyMember member, Action<DataReader> handler)
    {
        _handlers[(byte)member.Family] ??= message => HandleMember(member.Family, message);
        _members.Add(member, handler);
    }

    /// <summary>Does something at every message of a family, before its member is handled, and also when nobody handles that one.</summary>
    public void OnAny(Command family, Action act) => On(family, message =>
    {
        act();
        HandleMember(family, message);
    });

    /// <summary>Servers may say more than this client knows of.</summary>
    public void Handle(Command command, DataReader message)
    {
        if (_handlers[(byte)command] is { } handler)
            handler(message);
        else
            log.Once($"Nobody handles message {command}");
    }

    private void HandleMember(Command family, DataReader message)
    {
        sbyte member = message.ReadByte();
        if (_members.TryGetValue(new(family, member), out var handler))
            handler(message);
        else
            log.Once($"Nobody handles message {family} {member}");
    }
}
