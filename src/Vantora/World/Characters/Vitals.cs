namespace Vantora.World.Characters;

/// <summary>Life, KI and strength of a character.</summary>
internal sealed class Vitals
{
    public double Hp { get; set; }
    public double HpMax { get; set; }
    public double Mp { get; set; }
    public double MpMax { get; set; }
    public int HpRegen { get; set; }
    public int MpRegen { get; set; }

    /// <summary>Lost before hit points are.</summary>
    public double ShieldHp { get; set; }
    public double Damage { get; set; }
    public int Defense { get; set; }
    public int Critical { get; set; }
    public int Stamina { get; set; }
    public int StaminaMax { get; set; }

    /// <summary>What the bars show: it follows <see cref="Hp"/> with a delay.</summary>
    public double HpShown { get; set; }
}
