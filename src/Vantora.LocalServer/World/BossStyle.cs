using Vantora.Core;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>What an order does to the boss and its enemies; clients know what it looks like.</summary>
internal enum BossMove
{
    /// <summary>Walks, glides or leaps to its target.</summary>
    Approach,

    /// <summary>Draws breath.</summary>
    Gather,
    Strike,

    /// <summary>Strikes everybody near.</summary>
    StrikeAll,

    /// <summary>Strikes its target where that is, and stays there.</summary>
    Rush,
}

internal readonly record struct BossOrder(FamilyMember Message, BossMove Move);

/// <summary>
/// How the server leads a boss: clients move it and let it strike only when they are told. They know the four ways below, each with orders of its own.
/// </summary>
/// <param name="walk">The order that brings it to a place.</param>
/// <param name="leave">The order that takes it away when it is beaten.</param>
/// <param name="turns">What it does, one after the other, so that players learn to read it.</param>
internal abstract class BossStyle(BossOrder walk, FamilyMember leave, BossOrder[] turns)
{
    public FamilyMember WalkOrder => walk.Message;

    public FamilyMember LeaveOrder => leave;

    public BossOrder TakeTurn(Mob mob) => turns[mob.Turn++ % turns.Length];

    public virtual void WritePlace(DataWriter message, Mob mob) => message.WriteShort(mob.X);

    /// <summary>Takes another form instead of its turn.</summary>
    public virtual bool TryChangeForm(Zone zone, Mob mob) => false;
}

/// <summary>Sleeps until somebody strikes it, and takes to the air when it is half beaten. For clients, this is number 70 and no other.</summary>
internal sealed class BigBossStyle(params BossOrder[] turns) : BossStyle(Glide, BigBossMessage.Leave, turns)
{
    public static readonly BossOrder Glide = new(BigBossMessage.Walk, BossMove.Approach);
    public static readonly BossOrder Leap = new(BigBossMessage.Leap, BossMove.Approach);
    public static readonly BossOrder Volley = new(BigBossMessage.Volley, BossMove.StrikeAll);
    public static readonly BossOrder Slam = new(BigBossMessage.Slam, BossMove.Strike);
    public static readonly BossOrder Quake = new(BigBossMessage.Quake, BossMove.StrikeAll);
    public static readonly BossOrder Gather = new(BigBossMessage.Gather, BossMove.Gather);
    public static readonly BossOrder StrikeAtOnce = new(BigBossMessage.StrikeAtOnce, BossMove.StrikeAll);

    public override void WritePlace(DataWriter message, Mob mob)
    {
        message.WriteShort(mob.X);
        message.WriteShort(mob.Y);
    }

    public override bool TryChangeForm(Zone zone, Mob mob)
    {
        const int Asleep = 0, Awake = 1, Flying = 2;
        if (mob.Form == Asleep)
        {
            mob.Form = Awake;
            zone.Send(BigBossMessage.Wake, m => WritePlace(m, mob));
            return true;
        }

        if (mob.Form == Awake && mob.Hp < mob.MaxHp / 2)
        {
            mob.Form = Flying;
            zone.Send(BigBossMessage.TakeOff, static _ => { });
            return true;
        }

        return false;
    }
}

/// <summary>Rams its enemies and stamps on them. For clients, this is number 71 and no other.</summary>
internal sealed class RammingBossStyle(params BossOrder[] turns) : BossStyle(Walk, SpecialMobMessage.RammingBossLeaves, turns)
{
    public static readonly BossOrder Walk = new(SpecialMobMessage.RammingBossWalks, BossMove.Approach);
    public static readonly BossOrder Ram = new(SpecialMobMessage.Ram, BossMove.Rush);
    public static readonly BossOrder Stamp = new(SpecialMobMessage.Stamp, BossMove.StrikeAll);
}

/// <summary>Dives at its enemies, throws storms at them and sweeps them away. For clients, this is number 72 and no other.</summary>
internal sealed class DivingBossStyle(params BossOrder[] turns) : BossStyle(Fly, SpecialMobMessage.DivingBossLeaves, turns)
{
    public static readonly BossOrder Fly = new(SpecialMobMessage.DivingBossFlies, BossMove.Approach);
    public static readonly BossOrder Dive = new(SpecialMobMessage.Dive, BossMove.Rush);
    public static readonly BossOrder Storm = new(SpecialMobMessage.ThrowStorm, BossMove.StrikeAll);
    public static readonly BossOrder Sweep = new(SpecialMobMessage.Sweep, BossMove.Rush);
}

/// <summary>A monster of great size, with up to ten attacks in its figure. It may have any number, and a map any number of them.</summary>
internal sealed class BigMobStyle(params BossOrder[] turns) : BossStyle(Leap, SpecialMobMessage.BigMobLeaves, turns)
{
    public static readonly BossOrder Leap = new(SpecialMobMessage.BigMobMoves, BossMove.Approach);

    /// <param name="attack">1 to 10.</param>
    public static BossOrder Strike(int attack) => new(SpecialMobMessage.BigMobAttack(attack), BossMove.Strike);

    /// <param name="attack">1 to 10.</param>
    public static BossOrder StrikeAll(int attack) => new(SpecialMobMessage.BigMobAttack(attack), BossMove.StrikeAll);

    public override void WritePlace(DataWriter message, Mob mob)
    {
        const int OnFoot = -1;
        message.WriteShort(mob.X);
        message.WriteShort(OnFoot);
    }
}
