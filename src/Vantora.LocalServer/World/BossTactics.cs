using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>How the bosses fight: each goes through its attacks in turn, so that players learn to read them.</summary>
internal sealed class BossTactics(GameWorld world)
{
    /// <summary>Longest of the boss attacks, from the first movement to the last hit.</summary>
    private const int LandsAfter = 1_500;

    public void Act(Zone zone, Mob mob, Hero target, Combat combat)
    {
        int turn = mob.Turn++;
        mob.NextStrike = world.Now + 3_500;
        if (mob.Kind.IsBig)
        {
            if (turn % 3 == 0)
            {
                Order(zone, Command.SpecialMobs, 10, m =>
                {
                    m.WriteByte(mob.Index);
                    m.WriteShort(mob.X = target.X);
                    m.WriteShort(-1);   // walks there instead of leaping
                });
                return;
            }
            Order(zone, Command.SpecialMobs, 10 + turn % 3, m =>
            {
                m.WriteByte(mob.Index);
                WriteTargets(m, zone, mob, combat, everybody: turn % 3 == 2, target);
                m.WriteByte(target.X > mob.X ? 1 : -1);
            });
            return;
        }
        switch (mob.Kind.Id)
        {
            case Mobs.CloudLord:
                CloudLord(zone, mob, target, combat, turn % 7);
                break;
            case Mobs.StoneGuardian:
                // 5 walks, 3 rams one hero, 4 strikes all of them.
                Fight(zone, mob, target, combat, Command.SpecialMobs, turn % 3 == 0 ? 5 : 2 + turn % 3, walk: 5, forAll: 4);
                break;
            default:
                // 8 walks, 0 dives, 1 throws storms, 2 sweeps.
                Fight(zone, mob, target, combat, Command.SpecialMobs, turn % 4 == 0 ? 8 : turn % 4 - 1, walk: 8, forAll: 1);
                break;
        }
    }

    public void Update(Zone zone, GiantBoss giant, Combat combat)
    {
        if (giant.Held is { } held && held.Until <= world.Now)
        {
            giant.Held = null;
            Order(zone, Command.Invisibility, 0, m => m.WriteInt(held.Hero.Id));
        }
        var targets = zone.Heroes.Where(h => h is { IsPresent: true, IsDead: false }).ToList();
        if (giant.IsDead || giant.NextStrike > world.Now || targets.Count == 0)
            return;
        giant.NextStrike = world.Now + 5_000;
        int turn = giant.Turn++ % 4;
        var first = targets[world.Random.Next(targets.Count)];
        if (turn == 3 && giant.Held is null)
        {
            giant.Held = (first, world.Now + 3_000);
            Order(zone, Command.Invisibility, 2, m =>
            {
                m.WriteInt(giant.Id);
                m.WriteInt(first.Id);
            });
            return;
        }
        // 0 sends a wave along the ground, 1 gathers for a dash through everybody.
        var struck = turn == 1 ? targets : [first];
        zone.Send(Command.GiantBossAttack, m =>
        {
            m.WriteInt(giant.Id);
            m.WriteByte(turn == 1 ? 1 : 0);
            m.WriteShort(first.X);
            m.WriteShort(first.Y);
            m.WriteByte(struck.Count);
            foreach (var hero in struck)
            {
                int damage = combat.DamageTo(hero, 900);
                m.WriteInt(hero.Id);
                m.WriteInt(damage);
                combat.Hurt(hero, damage, LandsAfter);
            }
        });
        if (turn == 1)
            (giant.X, giant.Y) = (struck[^1].X, struck[^1].Y);
    }

    private void CloudLord(Zone zone, Mob mob, Hero target, Combat combat, int turn)
    {
        // Walk, volley, slam, quake, leap, gather, volley.
        int attack = turn switch { 0 => 8, 1 => 0, 2 => 1, 3 => 2, 4 => 3, 5 => 7, _ => 0 };
        if (attack is 3 or 8)
        {
            Order(zone, Command.BigBoss, attack, m =>
            {
                m.WriteShort(mob.X = target.X);
                m.WriteShort(mob.Y);
            });
            return;
        }
        Order(zone, Command.BigBoss, attack, m =>
        {
            if (attack != 7)
                WriteTargets(m, zone, mob, combat, everybody: attack != 1, target);
        });
    }

    private void Fight(Zone zone, Mob mob, Hero target, Combat combat, Command command, int attack, int walk, int forAll) => Order(zone, command, attack, m =>
    {
        if (attack == walk)
            m.WriteShort(mob.X = target.X);
        else
            WriteTargets(m, zone, mob, combat, everybody: attack == forAll, target);
    });

    private static void Order(Zone zone, Command command, int order, Action<DataWriter> write) => zone.Send(command, m =>
    {
        m.WriteByte(order);
        write(m);
    });

    private static void WriteTargets(DataWriter message, Zone zone, Mob mob, Combat combat, bool everybody, Hero target)
    {
        const int Reach = 260;
        var struck = zone.Heroes.Where(h => h is { IsPresent: true, IsDead: false } && (h == target || everybody && Math.Abs(h.X - mob.X) < Reach)).OrderBy(h => h != target).ToList();
        message.WriteByte(struck.Count);
        foreach (var hero in struck)
        {
            int damage = combat.DamageTo(hero, mob.Kind.Damage);
            message.WriteInt(hero.Id);
            message.WriteInt(damage);
            combat.Hurt(hero, damage, LandsAfter);
        }
    }
}
