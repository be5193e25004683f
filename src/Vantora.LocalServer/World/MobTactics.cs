using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>What monsters do on their own: come back to life, look for somebody to fight, and strike.</summary>
internal sealed class MobTactics(GameWorld world)
{
    private readonly BossTactics _bosses = new(world);

    /// <summary>Those who have been dead for long enough come back.</summary>
    public void ReviveDue(Zone zone)
    {
        foreach (var mob in zone.Mobs)
        {
            if (mob.IsDead && mob.AwakeAt <= world.Now)
                Revive(zone, mob);
        }
    }

    public void Update(Zone zone)
    {
        foreach (var mob in zone.Mobs)
        {
            if (!mob.IsDead && mob.AwakeAt <= world.Now && mob.Kind.Damage > 0 && mob.NextStrike <= world.Now && FindTarget(zone, mob) is { } target)
                Strike(zone, mob, target);
        }

        zone.Giant?.Act(zone, world);
    }

    private void Revive(Zone zone, Mob mob)
    {
        mob.Hp = mob.MaxHp;
        mob.X = mob.HomeX;
        zone.Send(Command.MobRevived, m =>
        {
            m.WriteByte(mob.Index);
            m.WriteByte(0);
            m.WriteByte(mob.BossLevel);
            m.WriteDouble(mob.Hp);
        });
        if (mob.IsCommanded)
            BossTactics.Locate(zone, mob);
        if (mob.IsBoss)
            world.Announce(zone, mob.Kind.Name);
    }

    /// <summary>Young monsters and bosses only strike back; the others attack whoever comes close, unless he is fighting already.</summary>
    private Hero? FindTarget(Zone zone, Mob mob)
    {
        const int BoldFromLevel = 16, Sight = 130, Patience = 300;
        bool CanSee(Hero hero, int distance) => hero is { IsPresent: true, IsDead: false } && Math.Abs(hero.X - mob.X) <= distance && Math.Abs(hero.Y - mob.Y) <= distance;
        if (mob.Target is { } target && !CanSee(target, mob.IsCommanded ? 900 : Patience))
        {
            mob.Target = null;
            if (mob.IsCommanded)
                BossTactics.Locate(zone, mob);   // clients let it rush after whoever has leapt away
        }

        if (mob.Target is null && !mob.IsBoss && mob.Kind.Level >= BoldFromLevel)
            mob.Target = zone.Heroes.FirstOrDefault(h => world.Combat.CanBeStruck(h) && CanSee(h, Sight) && !zone.Mobs.Any(m => m.Target == h));
        return mob.Target is { } prey && world.Combat.CanBeStruck(prey) ? prey : null;
    }

    private void Strike(Zone zone, Mob mob, Hero target)
    {
        mob.NextStrike = world.Now + 1_800 + world.Random.Next(600);
        if (mob.IsCommanded)
        {
            _bosses.Act(zone, mob, target);
            return;
        }

        int damage = world.Combat.DamageTo(target, mob.Kind.Damage * (mob.BossLevel > 0 ? 2 : 1));
        target.Player.Send(Command.MobAttacksMe, m =>
        {
            m.WriteByte(mob.Index);
            m.WriteDouble(damage);
            m.WriteInt(0);
        });
        zone.Send(Command.MobAttacksCharacter, m =>
        {
            m.WriteByte(mob.Index);
            m.WriteInt(target.Id);
            m.WriteDouble(Math.Max(0, target.Hp - damage));
            m.WriteInt(target.Ki);
        }, except: target);
        world.Combat.Hurt(target, damage);
    }
}
