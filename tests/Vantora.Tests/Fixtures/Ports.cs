using System.Net;
using System.Net.Sockets;

namespace Vantora.Tests.Fixtures;

/// <summary>
/// Free ports that stay free until the test takes them: the system gives higher ones to everybody who asks for any, and other
/// runs of the tests on this machine begin elsewhere.
/// </summary>
internal static class Ports
{
    private static int _last = 20_000 + Environment.ProcessId % 100 * 100;

    public static int Next()
    {
        while (true)
        {
            int port = Interlocked.Increment(ref _last);
            using var listener = new TcpListener(IPAddress.Loopback, port);
            try
            {
                listener.Start();
                return port;
            }
            catch (SocketException)
            {
                // Something listens there.
            }
        }
    }
}
