using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>What sleeps in every hero, by the number of the button that clients show for it.</summary>
internal enum HiddenForce
{
    /// <summary>Strikes harder for a while.</summary>
    Demon,

    /// <summary>Heals at once.</summary>
    Buddha,

    /// <summary>Makes the monsters around stand still.</summary>
    Stillness,
}

/// <summary>The forces wake where there is something to fight, and rest for a while when they were let out.</summary>
internal static class HiddenForces
{
    public const int DemonPercent = 50;

    private const int RestsFor = 60_000;

    /// <summary>Shows the hero which forces he could let out now, and hides the others.</summary>
    public static void Offer(Hero hero, long now)
    {
        if (hero is not { IsPresent: true, Zone: { } zone } || hero.Record.Task < Tasks.FirstInVillage)
            return;
        foreach (var force in Enum.GetValues<HiddenForce>())
        {
            bool isAwake = IsOfUse(force, zone) && hero.ForcesReadyAt.GetValueOrDefault(force) <= now;
            hero.Player.Send(CharacterValueMessage.EffectOffer((int)force), m => m.WriteInt(isAwake ? 1 : 0));
        }
    }

    /// <summary>Nothing makes the lord of the palace stand still.</summary>
    private static bool IsOfUse(HiddenForce force, Zone zone) => zone.Mobs.Count > 0 || zone.Giant is not null && force != HiddenForce.Stillness;

    public static void LetOut(Hero hero, HiddenForce force, GameWorld world)
    {
        if (!Enum.IsDefined(force) || hero is not { IsDead: false, Zone: { } zone } || hero.ForcesReadyAt.GetValueOrDefault(force) > world.Now)
            return;

        // Demon and Buddha don't live side by side: whoever calls one sends the other to sleep.
        HiddenForce[] tired = force == HiddenForce.Stillness ? [force] : [HiddenForce.Demon, HiddenForce.Buddha];
        foreach (var one in tired)
            hero.ForcesReadyAt[one] = world.Now + RestsFor;
        world.Later(RestsFor, () => Offer(hero, world.Now));

        if (force == HiddenForce.Demon)
            WakeDemon(hero, world);
        else if (force == HiddenForce.Buddha)
            BeHealed(hero, world);
        else
            StopMonsters(hero, zone, world);
    }

    private static void WakeDemon(Hero hero, GameWorld world)
    {
        const int Label = 1, Seconds = 30;
        hero.IsDemon = true;
        hero.Player.Send(Command.EffectIcon, m =>
        {
            m.WriteByte(Label);
            m.WriteUTF("Ma Hóa");
            m.WriteShort(Seconds);
        });
        hero.Player.Notify($"Ma Hóa trỗi dậy, sức đánh tăng {DemonPercent}% trong {Seconds} giây");
        HeroMessages.SendStats(hero);
        world.Later(Seconds * 1_000, () =>
        {
            hero.IsDemon = false;
            if (hero.Zone is not null)
                HeroMessages.SendStats(hero);
        });
    }

    private static void BeHealed(Hero hero, GameWorld world)
    {
        world.Combat.Heal(hero);
        hero.Player.Notify("Lòng nhẹ như mây, HP và KI hồi đầy");
    }

    private static void StopMonsters(Hero hero, Zone zone, GameWorld world)
    {
        const int Reach = 200, LastsFor = 5_000;
        Mob[] near = [.. zone.Mobs.Where(mob => !mob.IsDead && Math.Abs(mob.X - hero.X) <= Reach)];
        foreach (var mob in near)
            mob.Hold(until: world.Now + LastsFor);
        hero.Player.Notify($"Quái quanh bạn đứng yên trong {LastsFor / 1_000} giây");
        Freeze(isOn: true);
        world.Later(LastsFor, () => Freeze(isOn: false));

        void Freeze(bool isOn)
        {
            foreach (var mob in near)
            {
                zone.Send(Command.MobInIce, m =>
                {
                    m.WriteByte(mob.Index);
                    m.WriteBoolean(isOn);
                });
            }
        }
    }
}
