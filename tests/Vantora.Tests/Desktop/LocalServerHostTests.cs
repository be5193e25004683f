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
        int port = Ports.Next();
        using var taken = new TcpListener(IPAddress.Loopback, port);
        taken.Start();
        Assert.Equal(port, _host.Start(port));
        taken.Stop();
        Assert.Equal(port, _host.Start(port));
        Assert.Equal(port, _host.Start(port + 1));
        using var client = new TcpClient();
        client.Connect(IPAddress.Loopback, port);
    }

    [Fact]
    public void Whoever_has_the_port_on_another_address_is_not_taken_for_the_server()
    {
        int port = Ports.Next();
        using var other = new TcpListener(IPAddress.Parse("127.0.0.2"), port);
        other.Start();
        Assert.Equal(port, _host.Start(port));
        using var client = new TcpClient();
        client.Connect(IPAddress.Loopback, port);
    }
}
