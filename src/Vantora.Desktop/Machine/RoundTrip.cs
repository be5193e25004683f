using System.Net.NetworkInformation;

namespace Vantora.Desktop;

/// <summary>How long a message takes to another machine and back.</summary>
internal static class RoundTrip
{
    private const int LongestMs = 5000;

    /// <summary>Milliseconds there and back; 0 when there is no answer.</summary>
    public static async Task<int> MeasureAsync(string host)
    {
        try
        {
            using var ping = new Ping();
            var reply = await ping.SendPingAsync(host, LongestMs);
            return reply.Status == IPStatus.Success ? (int)reply.RoundtripTime : 0;
        }
        catch (PingException)
        {
            return 0;   // there is no such machine, or the system doesn't let players ask
        }
    }
}
