using Vantora.Client;
using Vantora.Core;
using Vantora.Net;
using Vantora.World.Mobs;

namespace Vantora.Messages;

/// <summary>Orders to the bosses: the server leads each of their steps and blows.</summary>
internal sealed class BossHandlers(GameClient client) : IMessageHandlers
{
    public void Register(MessageTable table)
    {
        foreach (var attack in (FamilyMember[])[BigBossMessage.Volley, BigBossMessage.Slam, BigBossMessage.Quake, BigBossMessage.StrikeAtOnce])
            On<BigBossMob>(table, attack, (boss, message) => boss.Attack(message.ReadBlows(client), attack.Number));
        On<BigBossMob>(table, BigBossMessage.Leap, static (boss, message) => boss.LeapTo(message.ReadShort(), message.ReadShort()));
        On<BigBossMob>(table, BigBossMessage.TakeOff, static (boss, _) => boss.TakeOff());
        On<BigBossMob>(table, BigBossMessage.Wake, static (boss, message) => boss.WakeAt(message.ReadShort(), message.ReadShort()));
        On<BigBossMob>(table, BigBossMessage.Gather, static (boss, _) => boss.Attack([], (int)BossAttack.Gather));
        On<BigBossMob>(table, BigBossMessage.Walk, static (boss, message) => boss.SetHome(message.ReadShort(), message.ReadShort()));
        On<BigBossMob>(table, BigBossMessage.Leave, static (boss, _) => boss.Leave());

        foreach (var attack in (FamilyMember[])[SpecialMobMessage.Dive, SpecialMobMessage.ThrowStorm, SpecialMobMessage.Sweep])
            On<DivingBoss>(table, attack, (boss, message) => boss.Attack(message.ReadBlows(client), attack.Number));
        foreach (var attack in (FamilyMember[])[SpecialMobMessage.Ram, SpecialMobMessage.Stamp])
            On<RammingBoss>(table, attack, (boss, message) => boss.Attack(message.ReadBlows(client), attack.Number));
        On<RammingBoss>(table, SpecialMobMessage.RammingBossWalks, static (boss, message) => boss.WalkTo(message.ReadShort()));
        On<DivingBoss>(table, SpecialMobMessage.DivingBossLeaves, static (boss, _) => boss.Leave());
        On<RammingBoss>(table, SpecialMobMessage.RammingBossLeaves, static (boss, _) => boss.Leave());
        On<DivingBoss>(table, SpecialMobMessage.DivingBossFlies, static (boss, message) => boss.WalkTo(message.ReadShort()));

        OnBig(table, SpecialMobMessage.BigMobMoves, static (mob, message) => mob.MoveTo(message.ReadShort(), message.ReadShort()));
        for (int i = 1; i <= SpecialMobMessage.BigMobAttacks; i++)
        {
            int attack = i;
            OnBig(table, SpecialMobMessage.BigMobAttack(attack), (mob, message) => mob.Attack(message.ReadBlows(client), attack, direction: message.ReadByte()));
        }

        OnBig(table, SpecialMobMessage.BigMobPauses, static (mob, message) => mob.PauseAt(message.ReadShort(), message.ReadShort()));
        OnBig(table, SpecialMobMessage.BigMobLeaves, static (mob, _) => mob.Status = MobStatus.Gone);

        table.On(Command.GiantBossAttack, OnGiantAttack);
        table.On(InvisibilityMessage.Grab, OnGrab);
        table.On(InvisibilityMessage.GiantBossLife, message => client.World.GiantBossLife = message.ReadByte());
    }

    /// <summary>A map has one boss of each kind; orders go to the first.</summary>
    private void On<T>(MessageTable table, FamilyMember order, Action<T, DataReader> handler)
        where T : Mob => table.On(order, message =>
    {
        if (client.World.Mobs.OfType<T>().FirstOrDefault() is { } boss)
            handler(boss, message);
    });

    private void OnBig(MessageTable table, FamilyMember order, Action<BigMob, DataReader> handler) => table.On(order, message =>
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
