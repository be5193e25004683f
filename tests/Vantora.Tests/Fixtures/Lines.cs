using Vantora.Client;
using Vantora.LocalServer;
using Vantora.Net;

namespace Vantora.Tests.Fixtures;

/// <summary>
/// The lines between clients and the local server, which both work on threads of their own. A test that waits after each frame
/// until the lines are quiet sees the same on every machine, however busy it is.
/// </summary>
internal static class Lines
{
    /// <summary>Waits until everything that was said has arrived and has been answered, and whoever was left has noticed it.</summary>
    public static void Settle(LocalGameServer server, params ReadOnlySpan<App> apps)
    {
        ServerLink[] links = [.. apps.ToArray().SelectMany(LinksOf)];
        RawPeer.Await(
            () => Array.TrueForAll(links, link => IsAnswered(link, server)) && Array.TrueForAll(links, link => HasHeard(link, server))
                && links.Count(static link => !link.IsOver) == server.Lines.Count,
            () => $"Clients: {string.Join("; ", links.Select(Describe))}. Server: {string.Join("; ", server.Lines.Select(Describe))}.");
    }

    /// <summary>Waits until no connect is under way, whoever is at its other end.</summary>
    public static void AwaitConnects(App app) => RawPeer.Await(() => LinksOf(app).All(static link => link.IsOpen || link.IsOver));

    private static IEnumerable<ServerLink> LinksOf(App app) =>
        new[] { app.First, app.Second }.OfType<GameClient>().SelectMany(static client => new[] { client.MainConnection.Link, client.AuxConnection.Link }).OfType<ServerLink>();

    private static bool IsAnswered(ServerLink link, LocalGameServer server) =>
        link.IsOver || (link.IsOpen && server.Lines.TryGetValue(link.Ports, out var line) && link.Sent == line.Answered);

    private static bool HasHeard(ServerLink link, LocalGameServer server) =>
        link.IsOver || (server.Lines.TryGetValue(link.Ports, out var line) && !line.IsSilent && line.Sent > 0 && line.Sent == link.Received);

    private static string Describe(ServerLink link) => link.IsOver ? "over" : $"{link.Ports} sent {link.Sent}, received {link.Received}";

    private static string Describe(KeyValuePair<(int Client, int Server), Connection> line) =>
        $"{line.Key} answered {line.Value.Answered}, sent {line.Value.Sent}{(line.Value.IsSilent ? ", silent" : "")}";
}
