using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.Panels;
using Vantora.Player;

namespace Vantora.Messages;

/// <summary>Who is the best, and which bosses can be met.</summary>
internal sealed class RankingHandlers(GameClient client) : IMessageHandlers
{
    private const string NoBosses = "Hiện không có Boss nào!";

    public void Register(MessageTable table)
    {
        table.On(Command.Ranking, OnRanking);
        table.On(Command.BossList, OnBosses);
    }

    private void OnRanking(DataReader message)
    {
        bool asksServer = message.ReadByte() != 0;
        client.Player.Ranking = ReadList(message) with { AsksServer = asksServer };
        client.Panels.Open(PanelKind.Ranking);
    }

    private void OnBosses(DataReader message)
    {
        client.Player.Bosses = ReadList(message);
        if (client.Player.Bosses.Entries.Length == 0)
            client.Canvas.NoticeTicker.AddNotice(NoBosses);
    }

    private static Ranking ReadList(DataReader message) =>
        new(message.ReadUTF(), message.ReadArray(message.ReadUnsignedByte(), static m =>
        {
            int rank = m.ReadInt(), id = m.ReadInt(), head = m.ReadShort(), icon = m.ReadShort(), leg = m.ReadShort(), body = m.ReadShort();
            return new RankedEntry(rank, id, new Figure(head, icon, body, leg), m.ReadUTF(), m.ReadUTF(), m.ReadUTF());
        }));
}
