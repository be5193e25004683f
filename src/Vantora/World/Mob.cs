using Vantora.Core;

namespace Vantora.World;

/// <summary>A monster on the map.</summary>
internal class Mob(GameClient client) : IWorldObject
{
    protected GameClient Client { get; } = client;

    /// <summary>Its index on the map, or the id of the character that it belongs to.</summary>
    public int MobId { get; set; }
    public int TemplateId { get; set; }
    public MobStatus Status { get; set; } = MobStatus.Stand;
    public double Hp { get; set; }
    public double MaxHp { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public int Width { get; set; }
    public int Height { get; set; }

    /// <summary>1 to the right, -1 to the left.</summary>
    public int Direction { get; set; } = 1;

    /// <summary>It belongs to a character.</summary>
    public bool IsPet { get; set; }

    /// <summary>Bound by a skill: another one has no hold on it.</summary>
    public bool IsBound { get; set; }

    /// <summary>Who hit it last.</summary>
    public Char? Attacker { get; set; }

    public bool IsAlive => Status > MobStatus.Dying;

    /// <summary>A boss that crouches: what flies at it begins higher.</summary>
    public virtual bool IsLowered => false;

    /// <summary>How far above its feet skill marks are drawn.</summary>
    public virtual int MarkHeight => 0;

    /// <summary>One of the three large bosses that have a map to themselves.</summary>
    public bool IsMapBoss => !IsPet && TemplateId is >= 70 and <= 72;

    /// <summary>Blinded by a skill: it does nothing.</summary>
    public bool IsStunned { get; private set; }
    public int StunSecondsLeft { get; private set; }

    public void Stun(int seconds) => (IsStunned, StunSecondsLeft) = (true, seconds);

    /// <summary>A blow lands.</summary>
    public virtual void Injure()
    {
        if (Hp > 0 && Status is not (MobStatus.Attack or MobStatus.Injured))
            Status = MobStatus.Injured;
    }
}

internal enum MobStatus
{
    /// <summary>Not on the map until the server revives it.</summary>
    Gone,
    Dying,
    Stand,
    Attack,
    Rest,
    Move,
    Fall,
    Injured,
}
