using Vantora.Core;

namespace Vantora.World.Characters;

/// <summary>The last hit on a character, and how it is shown.</summary>
internal sealed partial class DamageShown
{
    public double LastDamage { get; set; }
    public bool LastDamageCrit { get; set; }
    public bool LastDamageExtra { get; set; }

    /// <summary>Hits show no numbers.</summary>
    public bool IsSilent { get; set; }

    /// <summary>The hit that was announced kills: the character dies when it lands.</summary>
    public bool HitShieldFlag { get; set; }
    public long LastHitMs { get; set; } = long.MinValue / 2;
}
