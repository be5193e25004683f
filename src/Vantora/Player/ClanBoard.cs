using Vantora.Net;

namespace Vantora.Player;

/// <summary>What the members of a clan write to each other and ask of each other, newest first.</summary>
internal sealed class ClanBoard
{
    /// <summary>Servers count the seconds of its messages from here, and not from 1970.</summary>
    public const long Epoch = 1_000_000_000;

    private const int MostMessages = 20;

    private readonly List<ClanMessage> _messages = [];

    public IReadOnlyList<ClanMessage> Messages => _messages;

    /// <summary>Something has come in that the player hasn't seen.</summary>
    public bool HasNews { get; set; }

    /// <summary>Writes at the top. A newer form of a message takes its place, or the top if it says so.</summary>
    public void Add(ClanMessage message) => Put(message, isOldest: false);

    /// <summary>Writes at the bottom, as long as there is room.</summary>
    public void AddOldest(ClanMessage message) => Put(message, isOldest: true);

    public void Clear()
    {
        _messages.Clear();
        HasNews = false;
    }

    private void Put(ClanMessage message, bool isOldest)
    {
        _messages.RemoveAll(other => other.Id != message.Id && other.IsFulfilled);
        int known = _messages.FindIndex(other => other.Id == message.Id);
        if (known >= 0)
        {
            _messages.RemoveAt(known);
            _messages.Insert(message.GoesToTop ? 0 : known, message);
            return;
        }

        _messages.Insert(isOldest ? _messages.Count : 0, message);
        if (_messages.Count > MostMessages)
            _messages.RemoveAt(MostMessages);
    }
}

/// <param name="SentAt">Seconds since 1970.</param>
internal sealed record ClanMessage(ClanMessageKind Kind, int Id, int SenderId, string SenderName, ClanRole SenderRole, long SentAt)
{
    public string Text { get; init; } = "";
    public bool IsHighlighted { get; init; }

    /// <summary>Beans that have been given, and how many were asked for.</summary>
    public int Beans { get; init; }
    public int BeansWanted { get; init; }

    /// <summary>The player can give beans, or let the sender join.</summary>
    public bool CanAnswer { get; init; }
    public bool GoesToTop { get; init; }

    public bool IsFulfilled => Kind == ClanMessageKind.Beans && BeansWanted != 0 && Beans == BeansWanted;
}
