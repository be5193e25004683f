using Vantora.World.Characters.Looks;

namespace Vantora.World.Characters;

/// <summary>What the server switches on and off, and the client only obeys.</summary>
internal sealed class ServerFlags
{
    /// <summary>Marks a figure that belongs to a quest: no name, no auras.</summary>
    public bool QuestLock { get; set; }
    public bool ReviveOffered { get; set; }

    /// <summary>1 while the character has another shape, in which skills look different and cost double.</summary>
    public int TransformKind { get; set; }

    /// <summary>A vehicle brings the character: it is hidden and sends no moves.</summary>
    public bool IsArriving { get; set; }

    /// <summary>A vehicle takes it away.</summary>
    public bool IsDeparting { get; set; }

    /// <summary>Sparks around the character, again and again.</summary>
    public bool PeriodicEffectOn { get; set; }

    /// <summary>A bar that the server lets run out over the player's display.</summary>
    public TimedLabel? TimedLabel { get; set; }
}
