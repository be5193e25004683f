using System.Net;
using System.Net.Sockets;
using Vantora.Desktop;

namespace Vantora.Tests.Desktop;

public sealed class LocalServerHostTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("vantora-");
    private readonly LocalServerHost _host;

    public LocalServerHostTests() => _host = new LocalServerHost(_folder.FullName, _ => { });

    public void Dispose()
    {
        _host.Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void The_packaged_server_starts_once_and_leaves_a_taken_port_alone()
    {
        using var taken = Listen(out int port);
        Assert.Equal(port, _host.Start(port));
        taken.Stop();
        Assert.Equal(port, _host.Start(port));
        Assert.Equal(port, _host.Start(port + 1));
        using var client = new TcpClient();
        client.Connect(IPAddress.Loopback, port);
    }

    /// <summary>Below the ports that the system gives to whoever asks for any: nobody else gets this one in between.</summary>
    private static TcpListener Listen(out int port)
    {
        for (port = 20_000 + Environment.ProcessId % 10_000; ; port++)
        {
            var listener = new TcpListener(IPAddress.Loopback, port);
            try
            {
                listener.Start();
                return listener;
            }
            catch (SocketException)
            {
                listener.Dispose();
            }
        }
    }
}
