using Vantora.Core;

namespace Vantora.World.Characters;

/// <summary>A long skill in three phases that the server leads: charge, fire, end.</summary>
internal sealed partial class SpecialSkill
{
    public bool IsActive { get; private set; }
    public int SkillId { get; private set; }
    public SpecialPhase Phase { get; private set; }
}

internal enum SpecialPhase
{
    Charge,
    Fire,
    End,
}
