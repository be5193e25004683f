using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>Skills that need no target: they reach everybody around the hero.</summary>
internal sealed class WideSkills(GameWorld world)
{
    /// <summary>Strikes all monsters and foes.</summary>
    public void Strike(Zone zone, Hero hero, SkillTemplate skill) => Strike(zone, hero, skill, MobsNear(zone, hero, skill), FoesNear(zone, hero, skill));

    /// <summary>The hero and his friends recover, and everybody sees it.</summary>
    public void Heal(Zone zone, Hero hero, SkillTemplate skill)
    {
        int percent = skill.ValueAt(hero.SkillLevel(skill));
        zone.Send(Command.AttackMobs, m =>
        {
            m.WriteInt(hero.Id);
            m.WriteByte(skill.LevelId(hero.SkillLevel(skill)));
        }, except: hero);
        foreach (var friend in zone.Heroes.Where(h => h is { IsPresent: true, IsDead: false } && !Duels.MayFight(hero, h) && Reaches(hero, skill, h)).ToArray())
        {
            friend.Hp = (int)Math.Min(friend.MaxHp, friend.Hp + (long)friend.MaxHp * percent / 100);
            HeroMessages.SendRefreshed(friend);
        }
    }

    public void Blind(Zone zone, Hero hero, SkillTemplate skill)
    {
        int seconds = skill.ValueAt(hero.SkillLevel(skill));
        int shown = seconds - 1;   // clients count on to below zero
        var mobs = MobsNear(zone, hero, skill);
        Hero[] people = [.. FoesNear(zone, hero, skill).OfType<Hero>()];
        foreach (var mob in mobs)
            mob.Hold(until: world.Now + seconds * 1_000);
        zone.Send(Command.SkillState, m =>
        {
            m.WriteByte(SkillState.Used);
            m.WriteInt(hero.Id);
            m.WriteShort(skill.LevelId(hero.SkillLevel(skill)));
            m.WriteByte(mobs.Length);
            foreach (var mob in mobs)
            {
                m.WriteByte(mob.Index);
                m.WriteByte(shown);
            }

            m.WriteByte(people.Length);
            foreach (var other in people)
            {
                m.WriteInt(other.Id);
                m.WriteByte(shown);
            }
        });
    }

    /// <summary>A special skill: everybody first sees the hero gather his strength, then the blow itself; the harm is done at its end.</summary>
    public void Begin(Hero hero, SkillTemplate skill, int y, int direction, int targetX, int targetY)
    {
        const int Gathers = 1_500;
        if (hero.Zone is not { } zone)
            return;
        bool isInAir = y < zone.Terrain.GroundAt(hero.X) - 4;
        zone.Send(Command.SkillState, m =>
        {
            m.WriteByte(SkillState.SpecialStarted);
            m.WriteInt(hero.Id);
            m.WriteShort(skill.Id);
            m.WriteByte(1 + skill.Id % 3);   // 1 to 3: the way the body moves
            m.WriteByte(direction);
            m.WriteShort(Gathers);
            m.WriteBoolean(isInAir);
            m.WriteByte(hero.SkillLevel(skill) / 3);
            m.WriteByte(0);
            m.WriteByte(0);
        });
        world.Later(Gathers, () =>
        {
            if (hero.Zone == zone && !hero.IsDead)
                LetGo(zone, hero, skill, targetX < 0 ? hero.X + direction * skill.Range.X / 2 : targetX, targetY < 0 ? hero.Y : targetY);
        });
    }

    private void LetGo(Zone zone, Hero hero, SkillTemplate skill, int x, int y)
    {
        const int Strikes = 2_000, Spread = 40, Monster = 0, Character = 1, Chest = 28;
        var mobs = MobsNear(zone, hero, skill);
        var people = FoesNear(zone, hero, skill);
        foreach (var mob in mobs)
            mob.Hold(until: world.Now + Strikes);   // it has them in its grip
        zone.Send(Command.SkillState, m =>
        {
            m.WriteByte(SkillState.SpecialFired);
            m.WriteInt(hero.Id);
            m.WriteShort(skill.Id);
            m.WriteShort(x);
            m.WriteShort(skill.Id == Vantora.Data.SkillTemplate.Volley ? y - Chest : y);   // half of the shots would burst in the ground
            m.WriteShort(Strikes);
            m.WriteShort(Spread);
            m.WriteByte(hero.SkillLevel(skill) / 3);
            m.WriteByte(mobs.Length + people.Length);
            foreach (var mob in mobs)
            {
                m.WriteByte(Monster);
                m.WriteByte(mob.Index);
            }

            foreach (var character in people)
            {
                m.WriteByte(Character);
                m.WriteInt(character.Id);
            }

            m.WriteByte(0);
            m.WriteByte(0);
        });
        world.Later(Strikes, () => Strike(zone, hero, skill, mobs, people));
    }

    private void Strike(Zone zone, Hero hero, SkillTemplate skill, Mob[] mobs, Char[] people)
    {
        foreach (var mob in mobs)
            world.Combat.Hit(zone, hero, mob, skill.ValueAt(hero.SkillLevel(skill)));
        foreach (var character in people)
            world.Combat.People.Reach(zone, hero, character, skill);
    }

    private static Mob[] MobsNear(Zone zone, Hero hero, SkillTemplate skill) => [.. zone.Mobs.Where(m => !m.IsDead && skill.Reaches(m.X - hero.X, m.Y - hero.Y))];

    private Char[] FoesNear(Zone zone, Hero hero, SkillTemplate skill) =>
        [.. zone.Heroes.Where(other => world.Combat.People.MayStrike(hero, other)).Concat(zone.Champions).Where(p => !p.IsDead && Reaches(hero, skill, p))];

    private static bool Reaches(Hero hero, SkillTemplate skill, Char character) => skill.Reaches(character.X - hero.X, character.Y - hero.Y);
}
