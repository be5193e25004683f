using Vantora.Core;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>Lists that people of the valley show to whoever asks.</summary>
internal static class Boards
{
    private const int RankingLength = 20;

    public static void ShowAchievements(Hero hero) => hero.Player.Send(AchievementMessage.List, m =>
    {
        m.WriteByte(Achievements.Table.Length);
        for (int i = 0; i < Achievements.Table.Length; i++)
        {
            var achievement = Achievements.Table[i];
            m.WriteUTF(achievement.Title);
            m.WriteUTF(achievement.Text);
            m.WriteShort(achievement.Rubies);
            m.WriteBoolean(achievement.IsDone(hero.Record));
            m.WriteBoolean(hero.Record.RewardsTaken.Contains(i));
        }
    });

    public static void ShowRanking(Hero hero, IEnumerable<CharacterRecord> characters) => hero.Player.Send(Command.Ranking, m =>
    {
        var best = characters.OrderByDescending(c => c.Power).Take(RankingLength).Select(c => new Hero(hero.Player, c)).ToArray();
        m.WriteByte(0);
        m.WriteUTF("Bảng vàng linh khí");
        m.WriteByte(best.Length);
        for (int i = 0; i < best.Length; i++)
        {
            m.WriteInt(i + 1);
            m.WriteInt(best[i].Id);
            WriteLook(m, best[i]);
            m.WriteUTF(best[i].Name);
            m.WriteUTF(Levels.Table[best[i].Level].Name);
            m.WriteUTF($"Linh khí: {Texts.FormatGrouped(best[i].Record.Power)}");
        }
    });

    /// <summary>Those who can be met now.</summary>
    public static void ShowBosses(Hero hero, LocalGameServer server) => hero.Player.Send(Command.BossList, m =>
    {
        var bosses = server.World.Bosses.Where(boss => boss.IsAwake(server.World.Now)).ToArray();
        m.WriteUTF("Ai đang canh giữ thung lũng?");
        m.WriteByte(bosses.Length);
        for (int i = 0; i < bosses.Length; i++)
        {
            var boss = bosses[i];
            var giant = boss.Zone.Giant;
            m.WriteInt(i + 1);
            m.WriteInt(boss.Id);
            m.WriteShort(giant?.Head ?? -1);
            m.WriteShort(boss.Mob is { } mob ? server.Catalogue.BossPicture(mob.Kind) : -1);
            m.WriteShort(giant?.Body ?? -1);
            m.WriteShort(giant?.Legs ?? -1);
            m.WriteUTF(boss.Name);
            m.WriteUTF($"{boss.Zone.Map.Name} - Khu {boss.Zone.Number}");
            m.WriteUTF(boss.Advice);
        }
    });

    /// <summary>Head, picture (-1 shows the head), body and legs.</summary>
    private static void WriteLook(DataWriter message, Char character)
    {
        message.WriteShort(character.Head);
        message.WriteShort(-1);
        message.WriteShort(character.Body);
        message.WriteShort(character.Legs);
    }
}
