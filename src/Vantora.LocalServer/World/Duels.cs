using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>Who of the players may fight whom, and duels from the first bow to the last word.</summary>
internal static class Duels
{
    public static bool MayFight(Hero hero, Hero other)
    {
        const int AgainstAll = 8;
        int own = hero.Flag, theirs = other.Flag;
        return hero.Rival == other || own != 0 && theirs != 0 && (own != theirs || own == AgainstAll);
    }

    public static void Begin(Hero hero, Hero rival)
    {
        (hero.Rival, rival.Rival) = (rival, hero);
        SetFightKind(hero, 3);
        SetFightKind(rival, 3);
    }

    public static void End(Hero loser)
    {
        if (loser.Rival is not { } winner)
            return;
        loser.Rival = winner.Rival = null;
        SetFightKind(loser, 0);
        SetFightKind(winner, 0);
        winner.Player.Notify($"Bạn đã thắng {loser.Name}!");
        loser.Player.Notify($"{winner.Name} đã thắng. Lần sau cố lên nhé!");
    }

    private static void SetFightKind(Hero hero, int kind)
    {
        hero.FightKind = kind;
        hero.Zone?.Send(Command.CharacterFamily, m =>
        {
            m.WriteByte(35);
            m.WriteInt(hero.Id);
            m.WriteByte(kind);
        });
    }
}
