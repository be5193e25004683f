using Vantora.Core;

namespace Vantora.Data;

/// <summary>News and rules of the server, which the player can read again at any time.</summary>
internal sealed class NoticeBoard(RecordStore records)
{
    private const string ReadMark = "notice";

    /// <summary>The game's own texts stand before the server's. The numbers under which read ones are stored count them, too.</summary>
    private const int OwnTexts = 2;

    public NoticeEntry[] Entries { get; private set; } = [];

    /// <summary>What the player is reading.</summary>
    public NoticeEntry? Opened { get; set; }

    public void Read(DataReader message)
    {
        int place = OwnTexts;
        Entries = message.ReadArray(message.ReadByte(), m =>
        {
            int id = (short)(m.ReadShort() + place++);
            return new NoticeEntry(id, m.ReadUTF(), m.ReadUTF()) { IsRead = WasRead(id) };
        });
    }

    public bool WasRead(int id) => records.LoadByte($"{ReadMark}{id}") != -1;

    public void MarkRead(NoticeEntry entry)
    {
        entry.IsRead = true;
        records.SaveByte($"{ReadMark}{entry.EntryId}", 1);
    }
}

internal sealed record NoticeEntry(int EntryId, string Title, string BodyText)
{
    public bool IsRead { get; set; }
}
