using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.Panels;
using Vantora.Player;

namespace Vantora.Messages;

/// <summary>What the player earns with time: achievements, and the gems that grow in his cave.</summary>
internal sealed class RewardHandlers(GameClient client) : IMessageHandlers
{
    public void Register(MessageTable table)
    {
        table.On(AchievementMessage.List, OnAchievements);
        table.On(AchievementMessage.Claimed, OnClaimed);
        table.On(Command.GemCave, OnGemCave);
    }

    private void OnAchievements(DataReader message)
    {
        int count = message.ReadByte(), number = 1;
        if (count < 1)
            return;
        client.Player.Achievements = message.ReadArray(count, m => new Achievement
        {
            Title = $"{number++}. {m.ReadUTF()}",
            Subtitle = m.ReadUTF(),
            Reward = m.ReadShort(),
            IsDone = m.ReadBoolean(),
            IsClaimed = m.ReadBoolean(),
        });
        client.Panels.Open(PanelKind.Achievements);
    }

    private void OnClaimed(DataReader message)
    {
        int index = message.ReadUnsignedByte();
        if (index < client.Player.Achievements.Count)
            client.Player.Achievements[index].IsClaimed = true;
    }

    private void OnGemCave(DataReader message)
    {
        int level = message.ReadInt();
        client.Player.GemCave = new GemCave(level, message.ReadArray(GemCave.Places, static m =>
        {
            int item = m.ReadInt();
            m.ReadLong();
            return new CaveGem(item, m.ReadInt(), m.ReadInt(), m.ReadInt());
        }));
    }
}
