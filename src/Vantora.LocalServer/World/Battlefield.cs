using Vantora.Core;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>
/// Two bands of children see who beats more monsters on a map. Everybody there fights for the buffalo boy; the other band gains
/// points by the clock.
/// </summary>
internal sealed class Battlefield
{
    private const int Seconds = 90, Goal = 8, Lives = 3, RivalsScoreEvery = 11_000, Prize = 1_000;

    private readonly Zone _zone;
    private readonly GameWorld _world;
    private int _ours, _theirs, _livesLeft = Lives;

    private Battlefield(Zone zone, GameWorld world) => (_zone, _world) = (zone, world);

    private bool IsRunning => _zone.Battlefield == this;

    public static void Start(Zone zone, GameWorld world)
    {
        if (zone.Battlefield is not null)
            return;
        var battle = zone.Battlefield = new(zone, world);
        battle.Tell(BattleNews.Start, m =>
        {
            m.WriteShort(zone.Map.Id);
            m.WriteUTF("Đội Tẹo");
            m.WriteUTF("Đội Na");
            m.WriteInt(Goal);
            m.WriteShort(Seconds);
            m.WriteByte(Lives);
        });
        battle.TellLives();
        world.Later(Seconds * 1_000, battle.End);
        world.Later(RivalsScoreEvery, battle.RivalsScore);
    }

    public void MonsterFell()
    {
        _ours++;
        TellScores();
    }

    public void HeroFell()
    {
        _livesLeft--;
        TellLives();
        if (_livesLeft == 0)
            End();
    }

    private void RivalsScore()
    {
        if (!IsRunning)
            return;
        _theirs++;
        TellScores();
        _world.Later(RivalsScoreEvery, RivalsScore);
    }

    private void TellScores()
    {
        Tell(BattleNews.Scores, m =>
        {
            m.WriteInt(_ours);
            m.WriteInt(_theirs);
        });
        if (_ours >= Goal || _theirs >= Goal)
            End();
    }

    private void TellLives() => Tell(BattleNews.Lives, m =>
    {
        m.WriteByte(_livesLeft);
        m.WriteByte(Lives);
    });

    private void End()
    {
        if (!IsRunning)
            return;
        _zone.Battlefield = null;
        var result = _livesLeft == 0 || _ours < _theirs ? BattleResult.Lost : _ours > _theirs ? BattleResult.Won : BattleResult.Drawn;
        Tell(BattleNews.End, m => m.WriteByte((int)result));
        if (result != BattleResult.Won)
            return;
        foreach (var hero in _zone.Heroes)
        {
            hero.Record.Gold += Prize;
            hero.Player.Notify($"Đội Tẹo thắng! Thưởng {Texts.FormatGrouped(Prize)} vàng.");
            HeroMessages.SendMoneyAndVitals(hero);
        }
    }

    private void Tell(BattleNews news, Action<DataWriter> write) => _zone.Send(BattlefieldMessage.News, m =>
    {
        m.WriteByte((int)news);
        write(m);
    });
}
