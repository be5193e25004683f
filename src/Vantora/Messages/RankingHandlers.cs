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
        if (client.Player.Bosses.Entries.Length > 0)
        {
            client.Automation.BossListWindow.Open();
            return;
        }

        client.Automation.BossListWindow.Close();
        client.Canvas.NoticeTicker.AddNotice(NoBosses);
    }

    /// <summary>Of a list that ends early, those count who have come whole.</summary>
    private Ranking ReadList(DataReader message)
    {
        string title = message.ReadUTF();
        var entries = new List<RankedEntry>();
        try
        {
            for (int count = message.ReadUnsignedByte(); entries.Count < count;)
                entries.Add(ReadEntry(message));
        }
        catch (EndOfDataException e)
        {
            client.Log.Failure($"Reading the list {title}", e);
        }

        return new Ranking(title, [.. entries]);
    }

    private static RankedEntry ReadEntry(DataReader message)
    {
        int rank = message.ReadInt(), id = message.ReadInt(), head = message.ReadShort(), icon = message.ReadShort(), body = message.ReadShort(), leg = message.ReadShort();
        return new RankedEntry(rank, id, new Figure(head, icon, body, leg), message.ReadUTF(), message.ReadUTF(), message.ReadUTF());
    }
}
