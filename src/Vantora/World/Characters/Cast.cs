using Vantora.Core;
using Vantora.Data;

namespace Vantora.World.Characters;

/// <summary>The skill that a character is using right now: its charge, its animation and what it launched.</summary>
internal sealed partial class Cast
{
    /// <summary>A charge in the air; after the rise the character hangs there.</summary>
    public bool IsHolding { get; private set; }

    /// <summary>A charge on the ground.</summary>
    public bool IsChanneling { get; private set; }

    /// <summary>A charge in the air was released and its attack isn't over.</summary>
    public bool IsCasting { get; set; }

    /// <summary>A charge was released: none begins until this one is over.</summary>
    public bool SkillPending { get; set; }

    /// <summary>Gathers strength for a transformation.</summary>
    public bool StanceActive { get; set; }

    /// <summary>The server has been told of the attack.</summary>
    public bool AttackSent { get; set; }

    /// <summary>The animation that was asked for; null when none plays.</summary>
    public FrameSet? SkillFrames { get; private set; }

    /// <summary>The animation that plays: for some skills one of several.</summary>
    public FrameSet? SkillFramesTarget { get; private set; }
}
