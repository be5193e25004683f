namespace Vantora.Net;

internal enum ConnectionEventKind
{
    Connected,

    /// <summary>There was no connection, or the server hung up at once.</summary>
    ConnectFailed,
    Disconnected,
}

/// <summary>Learns on the main thread what became of the connections, after every message that arrived before it.</summary>
internal interface IConnectionListener
{
    void OnConnectionEvent(ConnectionEventKind kind, ServerConnection connection);
}
