using Vantora.Core;

namespace Vantora.World.Characters;

/// <summary>The parts from which a character's figure is made, and whether it is seen at all.</summary>
internal sealed partial class Look
{
    public int HeadId { get; set; }
    public int BodyId { get; set; }
    public int LegId { get; set; }

    /// <summary>What it carries on its back; -1 for nothing. 201 to 254 are effects.</summary>
    public int BagId { get; set; } = -1;
    public int HairId { get; set; }

    /// <summary>Vanished: neither moved nor drawn.</summary>
    public bool IsHidden { get; set; }

    /// <summary>Swallowed by a boss: neither moved nor drawn.</summary>
    public bool IsInvisible { get; set; }

    /// <summary>Turned to stone: drawn as a statue and never a target.</summary>
    public bool IsStoneState { get; set; }
}
