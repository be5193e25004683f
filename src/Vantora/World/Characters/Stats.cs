namespace Vantora.World.Characters;

/// <summary>The player's values in detail, as the character sheet shows them.</summary>
internal sealed class Stats
{
    public double BaseHp { get; set; }
    public double BaseKi { get; set; }
    public double BaseDamage { get; set; }
    public int BaseDefence { get; set; }
    public int BaseCritical { get; set; }

    /// <summary>Added to the base values; 0 for none.</summary>
    public long HpBonus { get; set; }
    public long KiBonus { get; set; }
    public long DamageBonus { get; set; }

    /// <summary>What one raise adds.</summary>
    public int HpPointStep { get; set; }
    public int KiPointStep { get; set; }
    public int DamagePointStep { get; set; }
    public int StatPointCost { get; set; }

    /// <summary>Unlocks the looks of hit effects.</summary>
    public long HitEffectLevel { get; set; }

    public int DamagePct { get; set; }
    public int CriticalDamagePct { get; set; }
    public int DamageAPct { get; set; }
    public int DamageBPct { get; set; }
    public int HpPct { get; set; }
    public int HpDrainPct { get; set; }
    public int KiDrainPct { get; set; }
    public int HpLossPct { get; set; }

    public bool HasDisguiseFusion { get; set; }
    public bool HasTeleport { get; set; }
    public bool HasFrostResist { get; set; }
    public bool HasResist75 { get; set; }
    public bool HasInvisibility { get; set; }
    public bool HasSwordFusion { get; set; }
    public bool HasDivineWeapon { get; set; }
}
