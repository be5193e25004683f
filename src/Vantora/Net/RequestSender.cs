using Vantora.Core;

namespace Vantora.Net;

/// <summary>Everything that the client asks of the server or tells it, one short method each.</summary>
internal sealed partial class RequestSender(GameClient client)
{
    private void Send(Command command, Action<DataWriter>? write = null)
    {
        var writer = new DataWriter();
        write?.Invoke(writer);
        client.MainConnection.Send(command, writer);
    }
}
