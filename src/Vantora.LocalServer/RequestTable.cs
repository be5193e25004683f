using Vantora.Core;
using Vantora.Net;

namespace Vantora.LocalServer;

/// <summary>The requests of one subject: a class in <c>Handlers</c>.</summary>
internal interface IRequestHandlers
{
    void Register(RequestTable table);
}

/// <summary>Which method answers which request. Some commands are families: their first byte names the member.</summary>
internal sealed class RequestTable
{
    private readonly Dictionary<Command, Action<Player, DataReader>> _handlers = [];
    private readonly Dictionary<FamilyMember, Action<Player, DataReader>> _members = [];

    public void On(Command command, Action<Player, DataReader> handler) => _handlers.Add(command, handler);

    public void On(FamilyMember member, Action<Player, DataReader> handler) => _members.Add(member, handler);

    public bool Handle(Player player, Command command, byte[] body)
    {
        var request = new DataReader(body);
        if (body.Length > 0 && _members.TryGetValue(new(command, (sbyte)body[0]), out var member))
        {
            request.ReadByte();
            member(player, request);
            return true;
        }

        if (!_handlers.TryGetValue(command, out var handler))
            return false;
        handler(player, request);
        return true;
    }
}
