namespace Vantora.Data;

/// <summary>A kind of monster.</summary>
internal sealed class MobTemplate
{
    public MobMovement Movement { get; init; }

    /// <summary>In the air it can follow its enemy up and down.</summary>
    public bool Flies => Movement is MobMovement.Fly or MobMovement.FlyLand;

    public string Name { get; init; } = "";

    /// <summary>What it comes back with after it has died.</summary>
    public int Hp { get; init; }

    /// <summary>How far it strays from its home, to each side.</summary>
    public int Range { get; init; }

    /// <summary>Units a tick.</summary>
    public int Speed { get; init; }

    /// <summary>Homing projectile of its attack from afar.</summary>
    public int ProjectileEffectId { get; init; }

    /// <summary>Its animation; null until it has been loaded.</summary>
    public DataEffectTemplate? Figure { get; set; }

    /// <summary>How its frames are chosen; the server says it with the animation.</summary>
    public int FigureKind { get; set; }

    /// <summary>Its frames by what it does: standing, moving, attacking. Empty for those whose frames the client knows.</summary>
    public int[][] FrameRows { get; set; } = [];
}

/// <summary>How a monster moves. Servers also send 2 and 3 for those that walk; any other number goes nowhere.</summary>
internal enum MobMovement
{
    Still = 0,
    Walk = 1,
    Fly = 4,

    /// <summary>Flies, and rests on the ground.</summary>
    FlyLand = 5,
}
