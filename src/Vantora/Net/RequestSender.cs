using Vantora.Client;
using Vantora.Core;

namespace Vantora.Net;

/// <summary>
/// Everything that the client asks of the server or tells it, one short method each. It only writes bytes: whether and when a
/// request is due, its caller decides.
/// </summary>
internal sealed partial class RequestSender(GameClient client)
{
    private void Send(Command command, Action<DataWriter>? write = null) => Send(client.MainConnection, command, write);

    private void Send(FamilyMember member, Action<DataWriter>? write = null) => Send(client.MainConnection, member, write);

    private void Send(ServerConnection connection, FamilyMember member, Action<DataWriter>? write) =>
        Send(connection, member.Family, body =>
        {
            body.WriteByte(member.Number);
            write?.Invoke(body);
        });

    private void Send(ServerConnection connection, Command command, Action<DataWriter>? write)
    {
        try
        {
            var body = new DataWriter();
            write?.Invoke(body);
            connection.Send(command, body);
        }
        catch (ArgumentException e)
        {
            client.Log.Failure($"Request {command}", e);
        }
    }
}
