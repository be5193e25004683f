using System.Globalization;
using Vantora.Client;
using Vantora.Net;

namespace Vantora.Front;

/// <summary>
/// The guests that servers have made for this player: heroes without an account, whom nobody can bring back once their names are
/// lost. Each is stored under his server's address, because lists of servers come and go.
/// </summary>
internal sealed class Guests
{
    private const string Record = "userAo";

    private readonly GameClient _client;

    /// <summary>The machine couldn't store them, so they last as long as the program.</summary>
    private readonly Dictionary<string, string> _unsaved = [];

    /// <summary>A file that has to be read before it is clear where the guests belong that are stored by number.</summary>
    private string? _heldFile;

    public Guests(GameClient client)
    {
        _client = client;
        _heldFile = MoveNumbered();
    }

    /// <summary>The guest on a server; null when there is none.</summary>
    public string? Of(string server) => Of(server, out _);

    /// <param name="server">The server's address.</param>
    /// <param name="heldFile">The file with his name when it can't be opened now, so that nobody may take his place; otherwise null.</param>
    public string? Of(string server, out string? heldFile)
    {
        heldFile = _heldFile is null ? null : _heldFile = MoveNumbered();
        if (heldFile is not null)
            return null;
        return _unsaved.GetValueOrDefault(server) ?? (_client.Records.LoadText(RecordOf(server), out heldFile) is { Length: > 0 } name ? name : null);
    }

    /// <summary>Takes the place of whoever was the guest there. Null when he has got an account. False when the machine can't keep it.</summary>
    public bool Set(string server, string? name)
    {
        bool isSaved = _client.Records.SaveText(RecordOf(server), name ?? "");
        if (isSaved || name is null)
            _unsaved.Remove(server);
        else
            _unsaved[server] = name;
        return isSaved;
    }

    /// <summary>
    /// A server has let a guest in, perhaps one whom another has sent there. He is its guest from now on, unless the player has one
    /// there already. False when the machine can't keep him.
    /// </summary>
    public bool Settle(string server, string name)
    {
        string? stored = _client.Records.LoadText(RecordOf(server), out string? heldFile);
        return heldFile is null && (stored is { Length: > 0 } || Set(server, name));
    }

    private static string RecordOf(string server) => $"{Record}-{server}";

    /// <summary>
    /// Guests may be stored under their server's place in the list, too. The first of any list may also be the own server's.
    /// Returns the file that can't be read now and is needed for it; null when all is done.
    /// </summary>
    private string? MoveNumbered()
    {
        var records = _client.Records;
        foreach (string record in records.NamesFrom(Record))
        {
            if (!int.TryParse(record.AsSpan(Record.Length), NumberStyles.None, CultureInfo.InvariantCulture, out int place))
                continue;
            var list = _client.Servers.ReadStored(out string? heldFile);
            string? name = heldFile is null ? records.LoadText(record, out heldFile) : null;
            if (heldFile is not null)
                return heldFile;
            string[] servers = place == 0 ? [list.AddressOf(0), ServerList.OwnAddress] : place < list.Servers.Count ? [list.AddressOf(place)] : [];
            if (name is not { Length: > 0 } || (servers.Length > 0 && Array.TrueForAll(servers, server => IsMoved(server, name))))
                records.DeleteRecord(record);
        }

        return null;
    }

    private bool IsMoved(string server, string name)
    {
        string? stored = _client.Records.LoadText(RecordOf(server), out string? heldFile);
        return heldFile is null && (stored == name || (stored is null && Set(server, name)));
    }
}
