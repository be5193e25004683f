namespace Vantora.Net;

/// <summary>The command bytes of the protocol. Where both sides use a number for different things, it has two names.</summary>
internal enum Command : sbyte
{
    Handshake = -27,
}
