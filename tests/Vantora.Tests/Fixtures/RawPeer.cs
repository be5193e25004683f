using System.Net;
using System.Net.Sockets;

namespace Vantora.Tests.Fixtures;

/// <summary>The other end of a connection, in plain bytes. It knows nothing of the protocol, so it shares no mistake with the client.</summary>
internal sealed class RawPeer : IDisposable
{
    private const int Patience = 120_000;

    /// <summary>What a client says first, and an answer whose key changes nothing and that wants no second connection.</summary>
    public const string Hello = "E5 0000", PlainKey = "E5 0009 01 00 0000 00000000 00";

    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private Socket? _socket;

    public RawPeer() => _listener.Start();

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    public static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", "", StringComparison.Ordinal));

    /// <summary>Runs a step until it says that it is done, or fails after a long time.</summary>
    /// <param name="step">True at the end.</param>
    /// <param name="describe">Says what there is instead.</param>
    public static void Await(Func<bool> step, Func<string>? describe = null)
    {
        if (!SpinWait.SpinUntil(step, Patience))
            Assert.Fail($"Nothing came. {describe?.Invoke()}");
    }

    public void Accept()
    {
        Await(_listener.Pending);
        _socket?.Dispose();
        _socket = _listener.AcceptSocket();
        _socket.ReceiveTimeout = Patience;
        _socket.NoDelay = true;
    }

    /// <summary>Takes the client's first frame and answers it.</summary>
    public void Greet(string answer = PlainKey)
    {
        Accept();
        Assert.Equal(Bytes(Hello), Read(3));
        Write(answer);
    }

    public byte[] Read(int count)
    {
        byte[] bytes = new byte[count];
        for (int done = 0; done < count;)
        {
            int read = _socket!.Receive(bytes.AsSpan(done));
            Assert.NotEqual(0, read);
            done += read;
        }

        return bytes;
    }

    /// <summary>Reads past all else until something with this command comes.</summary>
    public byte[] ReadNext(byte command)
    {
        while (true)
        {
            byte[] header = Read(3), body = Read((header[1] << 8) + header[2]);
            if (header[0] == command)
                return [.. header, .. body];
        }
    }

    public void Write(string hex) => Write(Bytes(hex));

    public void Write(ReadOnlySpan<byte> bytes) => _socket!.Send(bytes);

    public void Drop() => _socket!.Dispose();

    public void Dispose()
    {
        _socket?.Dispose();
        _listener.Dispose();
    }
}
