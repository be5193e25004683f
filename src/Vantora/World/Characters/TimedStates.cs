using Vantora.Core;

namespace Vantora.World.Characters;

/// <summary>States that hold a character for a while.</summary>
internal sealed partial class TimedStates
{
    /// <summary>The player's character attacks, uses a skill or dies: it takes no new orders.</summary>
    public bool Busy { get; set; }

    /// <summary>Blinded by a skill.</summary>
    public bool IsDazed { get; set; }
    public int DazeSeconds { get; set; }

    /// <summary>Gets back life and KI each second, until it moves.</summary>
    public bool IsCharging { get; set; }

    /// <summary>Held by another character or a monster.</summary>
    public bool IsHeld { get; set; }
    public Char? GrabbedChar { get; set; }
    public Mob? GrabbedMob { get; set; }

    /// <summary>1 while it has another shape, in which skills look different and cost double.</summary>
    public int TransformKind { get; set; }

    public bool IsSleeping { get; private set; }
}
