using Vantora.Core;
using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>How the bosses fight: each goes through its attacks in turn, so that players learn to read them.</summary>
internal sealed class BossTactics(GameWorld world)
{
    /// <summary>Longest of the boss attacks, from the first movement to the last hit.</summary>
    private const int LandsAfter = 1_500;

    private const int OutOfSight = -1_000;

    /// <summary>The lord of the clouds draws breath: an order without targets.</summary>
    private const int Gathers = 7;

    /// <summary>What each boss does in turn, by the numbers of its orders; the first of each list walks or leaps to its target.</summary>
    private static readonly Dictionary<int, int[]> Turns = new()
    {
        [Mobs.CloudLord] = [8, 0, 1, 2, 3, 7, 4],   // walks, volley, slam, quake, leaps, gathers, strikes at once
        [Mobs.StoneGuardian] = [5, 3, 4],           // walks, rams, stamps
        [Mobs.StormCrane] = [8, 0, 1, 2],           // walks, dives, throws storms, sweeps
        [Mobs.GreatToad] = [10, 11, 12, 13],        // walks, three ways to strike
    };

    /// <summary>The order that takes each of them away when it is beaten.</summary>
    private static readonly Dictionary<int, int> Departures = new() { [Mobs.CloudLord] = 9, [Mobs.StoneGuardian] = 7, [Mobs.StormCrane] = 6, [Mobs.GreatToad] = 23 };

    /// <summary>Orders that hit everybody near instead of one.</summary>
    private static readonly (int Boss, int Order)[] HitAll =
        [(Mobs.CloudLord, 0), (Mobs.CloudLord, 2), (Mobs.CloudLord, 4), (Mobs.StoneGuardian, 4), (Mobs.StormCrane, 1), (Mobs.GreatToad, 12)];

    /// <summary>Tells a player where a boss has gone to, or that it is beaten: the map only knows its home.</summary>
    public static void Locate(Player player, Mob mob)
    {
        int walk = Turns[mob.Kind.Id][0];
        if (!mob.IsDead)
        {
            Send(walk, m => WritePlace(m, mob));
            return;
        }

        // Clients leave a big one lying where it fell. The first walk leads it out of sight, and who is far from his aim gets there at once.
        for (int i = 0; mob.Kind.IsBig && i < 2; i++)
        {
            Send(walk, m =>
            {
                m.WriteShort(mob.X);
                m.WriteShort(OutOfSight);
            });
        }

        Send(Departures[mob.Kind.Id], static _ => { });

        void Send(int order, Action<DataWriter> write) => player.Send(FamilyOf(mob), order, m =>
        {
            if (mob.Kind.IsBig)
                m.WriteByte(mob.Index);
            write(m);
        });
    }

    public static void Locate(Zone zone, Mob mob)
    {
        foreach (var hero in zone.Heroes.Where(h => h.IsPresent))
            Locate(hero.Player, mob);
    }

    public void Act(Zone zone, Mob mob, Hero target)
    {
        mob.NextStrike = world.Now + 3_500;
        if (mob.Kind.Id == Mobs.CloudLord && TryChangeForm(zone, mob))
            return;
        var turns = Turns[mob.Kind.Id];
        int order = turns[mob.Turn++ % turns.Length];
        bool isWalk = order == turns[0] || mob.Kind.Id == Mobs.CloudLord && order == 3;
        bool hitsAll = HitAll.Contains((mob.Kind.Id, order));
        zone.Send(FamilyOf(mob), m =>
        {
            m.WriteByte(order);
            if (mob.Kind.IsBig)
                m.WriteByte(mob.Index);
            if (isWalk)
            {
                mob.X = Beside(zone, mob, target);
                WritePlace(m, mob);
            }
            else if (order != Gathers)
            {
                WriteTargets(m, zone, mob, hitsAll, target);
                if (mob.Kind.IsBig)
                    m.WriteByte(target.X > mob.X ? 1 : -1);
            }
        });
    }

    /// <summary>
    /// Where a boss stands before its target: on the side away from its home. Whoever fights it steps back from its attacks, and the two would
    /// wander off to those who still sleep.
    /// </summary>
    private static int Beside(Zone zone, Mob mob, Hero target)
    {
        const int Gap = 50;   // the shortest blow reaches so far
        return zone.Terrain.Inside(target.X + (target.X < mob.HomeX ? -Gap : Gap));
    }

    private static Command FamilyOf(Mob mob) => mob.Kind.Id == Mobs.CloudLord ? Command.BigBoss : Command.SpecialMobs;

    private static void WritePlace(DataWriter message, Mob mob)
    {
        message.WriteShort(mob.X);
        if (mob.Kind.IsBig)
            message.WriteShort(-1);   // on foot
        else if (mob.Kind.Id == Mobs.CloudLord)
            message.WriteShort(mob.Y);
    }

    /// <summary>The lord of the clouds sleeps until somebody strikes it, and takes to the air when it is half beaten.</summary>
    private static bool TryChangeForm(Zone zone, Mob mob)
    {
        const int Asleep = 0, Awake = 1, Flying = 2, Wake = 6, TakeOff = 5;
        if (mob.Form == Asleep)
        {
            mob.Form = Awake;
            Order(zone, Command.BigBoss, Wake, m =>
            {
                m.WriteShort(mob.X);
                m.WriteShort(mob.Y);
            });
            return true;
        }

        if (mob.Form == Awake && mob.Hp < mob.MaxHp / 2)
        {
            mob.Form = Flying;
            Order(zone, Command.BigBoss, TakeOff, _ => { });
            return true;
        }

        return false;
    }

    public void Update(Zone zone, GiantBoss giant)
    {
        if (giant.Held is { } held && held.Until <= world.Now)
        {
            giant.Held = null;
            Order(zone, Command.Invisibility, 0, m => m.WriteInt(held.Hero.Id));
        }

        var targets = zone.Heroes.Where(world.Combat.CanBeStruck).ToList();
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
                int damage = world.Combat.DamageTo(hero, 900);
                m.WriteInt(hero.Id);
                m.WriteInt(damage);
                world.Combat.Hurt(hero, damage, LandsAfter);
            }
        });
        if (turn == 1)
            (giant.X, giant.Y) = (struck[^1].X, struck[^1].Y);
    }

    private static void Order(Zone zone, Command command, int order, Action<DataWriter> write) => zone.Send(command, m =>
    {
        m.WriteByte(order);
        write(m);
    });

    private void WriteTargets(DataWriter message, Zone zone, Mob mob, bool everybody, Hero target)
    {
        const int Reach = 260;
        var struck = zone.Heroes.Where(h => world.Combat.CanBeStruck(h) && (h == target || everybody && Math.Abs(h.X - mob.X) < Reach)).OrderBy(h => h != target).ToList();
        message.WriteByte(struck.Count);
        foreach (var hero in struck)
        {
            int damage = world.Combat.DamageTo(hero, mob.Kind.Damage);
            message.WriteInt(hero.Id);
            message.WriteInt(damage);
            world.Combat.Hurt(hero, damage, LandsAfter);
        }
    }
}
