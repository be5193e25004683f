using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Vantora.LocalServer;

namespace Vantora.Desktop;

/// <summary>Runs the packaged game server for this program, unless another one does so already.</summary>
internal sealed class LocalServerHost(string folder, Action<string> log) : IDisposable
{
    /// <summary>Windows keeps whole ranges of ports for itself and its virtual machines; the next one lies well beyond.</summary>
    private const int Detour = 10_000;

    private LocalGameServer? _server;

    /// <summary>Returns the port where a server listens: the wanted one, or the next that can be had.</summary>
    /// <exception cref="IOException">The server's own files can't be used.</exception>
    /// <exception cref="SocketException">The system refuses every port.</exception>
    public int Start(int wanted)
    {
        if (_server is { Failure: { } failure })
            throw new IOException("tệp bị thiếu hoặc hỏng, hãy cài lại trò chơi", failure);
        for (int port = wanted; _server is null; port += Detour)
        {
            if (Array.Exists(IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners(), listener => listener.Port == port && IsReached(listener.Address)))
                return port;
            try
            {
                _server = LocalGameServer.Start(new ServerOptions { Port = port, DataFolder = folder, Log = log, HasLessons = true });
            }
            catch (SocketException e) when (e.SocketErrorCode == SocketError.AddressAlreadyInUse)
            {
                return port;   // another start of the program was faster
            }
            catch (SocketException e) when (port + Detour <= ushort.MaxValue)
            {
                log($"The system refuses port {port}: {e.Message}");
            }
        }

        return _server.Port;
    }

    /// <summary>Whoever listens on another of this machine's addresses doesn't answer in the server's place.</summary>
    private static bool IsReached(IPAddress address) => address.Equals(IPAddress.Loopback) || address.Equals(IPAddress.Any) || address.Equals(IPAddress.IPv6Any);

    public void Dispose() => _server?.Dispose();
}
