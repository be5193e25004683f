using System.Net;
using System.Net.Sockets;
using Vantora.Desktop;

namespace Vantora.Tests.Desktop;

public sealed class LocalServerHostTests
{
    [Fact]
    public void The_packaged_server_starts_once_and_leaves_a_taken_port_alone()
    {
        string folder = Directory.CreateTempSubdirectory("vantora-").FullName;
        using var taken = new TcpListener(IPAddress.Loopback, 0);
        taken.Start();
        int port = ((IPEndPoint)taken.LocalEndpoint).Port;
        using (var machine = new DesktopMachine(folder))
        {
            machine.StartLocalServer(port);
            taken.Stop();
            machine.StartLocalServer(port);
            machine.StartLocalServer(port);
            using var client = new TcpClient();
            client.Connect(IPAddress.Loopback, port);
        }

        Directory.Delete(folder, recursive: true);
    }
}
