using System.Globalization;

namespace Vantora.Net;

internal sealed record GameServer(string Name, string Host, int Port, int Region);

/// <summary>
/// The servers that a player can choose from. As text: "name:host:port:region" for each, then the language and the index of the
/// default server (-1 for a random one), all separated by commas.
/// </summary>
internal sealed record ServerList(IReadOnlyList<GameServer> Servers, int Language, int DefaultServer)
{
    public const int RegionCount = 3;

    /// <summary>The game server that comes with the program: for players who know no other.</summary>
    public static readonly ServerList BuiltIn = new([new GameServer("Máy chủ nội bộ", "127.0.0.1", 14445, 0)], 0, 0);

    /// <summary>Null when any part of the text is missing, no number or out of range.</summary>
    public static ServerList? Parse(string text)
    {
        string[] pieces = text.Split(',', StringSplitOptions.TrimEntries);
        if (pieces.Length < 3)
            return null;
        var servers = new GameServer[pieces.Length - 2];
        for (int i = 0; i < servers.Length; i++)
        {
            string[] parts = pieces[i].Split(':', StringSplitOptions.TrimEntries);
            if (parts.Length != 4 || parts[0].Length == 0 || parts[1].Length == 0 ||
                !Read(parts[2], 1, ushort.MaxValue, out int port) || !Read(parts[3], 0, RegionCount - 1, out int region))
                return null;
            servers[i] = new GameServer(parts[0], parts[1], port, region);
        }

        return Read(pieces[^2], 0, RegionCount - 1, out int language) && Read(pieces[^1], -1, servers.Length - 1, out int chosen)
            ? new ServerList(servers, language, chosen)
            : null;
    }

    private static bool Read(string text, int least, int most, out int number) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number) && number >= least && number <= most;
}
