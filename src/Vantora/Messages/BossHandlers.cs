using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.World.Mobs;

namespace Vantora.Messages;

/// <summary>Orders to the bosses: the server leads each of their steps and blows.</summary>
internal sealed class BossHandlers(GameClient client) : IMessageHandlers
{
    /// <summary>Orders to big monsters follow those to the bosses, each attack with a number of its own.</summary>
    private const int FirstBigAttack = 11, LastBigAttack = 20;

    public void Register(MessageTable table)
    {
        foreach (int attack in (int[])[0, 1, 2, 4])
            On<BigBossMob>(table, Command.BigBoss, attack, (boss, message) => boss.Attack(message.ReadBlows(client), attack));
        On<BigBossMob>(table, Command.BigBoss, 3, static (boss, message) => boss.LeapTo(message.ReadShort(), message.ReadShort()));
        On<BigBossMob>(table, Command.BigBoss, 5, static (boss, _) => boss.TakeOff());
        On<BigBossMob>(table, Command.BigBoss, 6, static (boss, message) => boss.WakeAt(message.ReadShort(), message.ReadShort()));
        On<BigBossMob>(table, Command.BigBoss, 7, static (boss, _) => boss.Attack([], (int)BossAttack.Gather));
        On<BigBossMob>(table, Command.BigBoss, 8, static (boss, message) => boss.SetHome(message.ReadShort(), message.ReadShort()));
        On<BigBossMob>(table, Command.BigBoss, 9, static (boss, _) => boss.Leave());

        foreach (int attack in (int[])[0, 1, 2])
            On<DivingBoss>(table, Command.SpecialMobs, attack, (boss, message) => boss.Attack(message.ReadBlows(client), attack));
        foreach (int attack in (int[])[3, 4])
            On<RammingBoss>(table, Command.SpecialMobs, attack, (boss, message) => boss.Attack(message.ReadBlows(client), attack));
        On<RammingBoss>(table, Command.SpecialMobs, 5, static (boss, message) => boss.WalkTo(message.ReadShort()));
        On<DivingBoss>(table, Command.SpecialMobs, 6, static (boss, _) => boss.Leave());
        On<RammingBoss>(table, Command.SpecialMobs, 7, static (boss, _) => boss.Leave());
        On<DivingBoss>(table, Command.SpecialMobs, 8, static (boss, message) => boss.WalkTo(message.ReadShort()));

        OnBig(table, 10, static (mob, message) => mob.MoveTo(message.ReadShort(), message.ReadShort()));
        for (int order = FirstBigAttack; order <= LastBigAttack; order++)
        {
            int attack = order - FirstBigAttack + 1;
            OnBig(table, order, (mob, message) => mob.Attack(message.ReadBlows(client), attack, direction: message.ReadByte()));
        }

        OnBig(table, 21, static (mob, message) => mob.PauseAt(message.ReadShort(), message.ReadShort()));
        OnBig(table, 23, static (mob, _) => mob.Status = MobStatus.Gone);

        table.On(Command.GiantBossAttack, OnGiantAttack);
        table.On(Command.Invisibility, 2, OnGrab);
        table.On(Command.Invisibility, 3, message => client.World.GiantBossLife = message.ReadByte());
    }

    /// <summary>A map has one boss of each kind; orders go to the first.</summary>
    private void On<T>(MessageTable table, Command family, int order, Action<T, DataReader> handler)
        where T : Mob => table.On(family, order, message =>
    {
        if (client.World.Mobs.OfType<T>().FirstOrDefault() is { } boss)
            handler(boss, message);
    });

    private void OnBig(MessageTable table, int order, Action<BigMob, DataReader> handler) => table.On(Command.SpecialMobs, order, message =>
    {
        if (client.World.Mobs.At(message.ReadByte()) is BigMob mob)
            handler(mob, message);
    });

    private void OnGiantAttack(DataReader message)
    {
        if (client.World.FindChar(message.ReadInt()) is not GiantBossChar boss)
            return;
        var attack = (GiantAttack)message.ReadByte();
        int x = message.ReadShort();
        message.ReadShort();   // it strikes at any height
        boss.Attack(attack, x, message.ReadBlows(client));
    }

    private void OnGrab(DataReader message)
    {
        if (client.World.FindChar(message.ReadInt()) is GiantBossChar boss && client.World.FindAnyone(message.ReadInt()) is { } prey)
            boss.Grab(prey);
    }
}
