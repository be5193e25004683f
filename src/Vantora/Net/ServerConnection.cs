namespace Vantora.Net;

/// <summary>One connection to a game server.</summary>
internal sealed class ServerConnection
{
    /// <summary>Queues a request; it leaves as soon as the server has given the key.</summary>
    public void Send(Command command, DataWriter body) => throw new NotImplementedException();
}
