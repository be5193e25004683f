using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.Player;

namespace Vantora.Messages;

/// <summary>Lists for the pages of the panel.</summary>
internal sealed class PanelHandlers(GameClient client) : IMessageHandlers
{
    private PlayerState Player => client.Player;

    public void Register(MessageTable table)
    {
        table.On(Command.MapList, message => Player.Travel.Destinations = message.ReadArray(message.ReadByte(), static m => new Destination(m.ReadUTF(), m.ReadUTF())));
        table.On(Command.CharacterFamily, 63, OnPlayerChoices);
        table.On(Command.InfoTabs, 0, message => Player.InnateSkill = new InfoRow(message.ReadShort(), message.ReadUTF()));
        table.On(Command.InfoTabs, 1, message => Player.InfoTabs = message.ReadArray(message.ReadByte(), ReadTab));
        table.On(Command.Achievements, 0, OnAchievements);
        table.On(Command.Achievements, 1, OnRewarded);
        table.On(Command.GemCave, OnGemCave);
        table.On(Command.Ranking, OnRanking);
        table.On(Command.DeleteAccount, message => Player.CanDeleteAccount = message.ReadByte() != 0);
        table.On(Command.PanelMessage, message => client.Canvas.NoticeTicker.AddNotice(message.ReadUTF()));
        for (int i = 0; i < Player.EffectOffers.Length; i++)
        {
            int button = i;
            table.On(Command.CharacterValues, 2 + button, message => Player.EffectOffers[button] = message.ReadInt() == 1);
        }
    }

    private static InfoTab ReadTab(DataReader message)
    {
        var (title, subtitle) = message.ReadUTF().Split('\n') switch
        {
            [var line] => (line, ""),
            [var first, var second] => (first, second),
            _ => ("", ""),
        };
        return new InfoTab(title, subtitle, message.ReadArray(message.ReadByte(), static m => new InfoRow(m.ReadShort(), m.ReadUTF())));
    }

    private void OnPlayerChoices(DataReader message)
    {
        int count = message.ReadByte();
        if (count < 1 || client.MyChar.Focus.Char is null)
            return;
        Player.People.Choices = message.ReadArray(count, static m => new PlayerChoice(m.ReadUTF(), m.ReadUTF(), m.ReadShort()));
        client.Canvas.Notice.Hide();
    }

    private void OnAchievements(DataReader message)
    {
        int count = message.ReadByte(), number = 1;
        if (count < 1)
            return;
        Player.Achievements = message.ReadArray(count, m => new Achievement
        {
            Title = $"{number++}. {m.ReadUTF()}",
            Subtitle = m.ReadUTF(),
            Reward = m.ReadShort(),
            IsDone = m.ReadBoolean(),
            IsClaimed = m.ReadBoolean(),
        });
    }

    private void OnRewarded(DataReader message)
    {
        int index = message.ReadUnsignedByte();
        if (index < Player.Achievements.Count)
            Player.Achievements[index].IsClaimed = true;
    }

    private void OnRanking(DataReader message) => Player.Ranking = new Ranking(
        message.ReadBoolean(), message.ReadUTF(), message.ReadArray(message.ReadUnsignedByte(), static m => new PanelListEntry(
            m.ReadInt(), m.ReadInt(), m.ReadShort(), m.ReadShort(), m.ReadShort(), m.ReadShort(), m.ReadUTF(), m.ReadUTF(), m.ReadUTF())));

    private void OnGemCave(DataReader message)
    {
        int level = message.ReadInt();
        Player.GemCave = new GemCave(level, message.ReadArray(GemCave.Places, static m =>
        {
            int item = m.ReadInt();
            m.ReadLong();
            return new CaveGem(item, m.ReadInt(), m.ReadInt(), m.ReadInt());
        }));
    }
}
