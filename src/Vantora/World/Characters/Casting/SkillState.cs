using Vantora.Data;

namespace Vantora.World.Characters.Casting;

/// <summary>How a skill goes on, as client and server tell each other.</summary>
internal static class SkillState
{
    public const int Used = 0;
    public const int RecoveringOn = 1;
    public const int Recovering = 2;
    public const int RecoveringOff = 3;
    public const int ChargeStarted = 4;
    public const int ChargeStopped = 5;
    public const int ShapeChanged = 6;
    public const int GroundChargeStarted = 7;
    public const int ChargeReleased = 8;
    public const int SpecialStarted = 20;
    public const int SpecialFired = 21;

    /// <summary>What is sent when one of these skills is used, by template.</summary>
    private static readonly Dictionary<int, int> ByTemplate = new()
    {
        [SkillTemplate.Blinding] = Used,
        [12] = ChargeReleased,
        [SkillTemplate.ChangeShape] = ShapeChanged,
        [SkillTemplate.Explosion] = GroundChargeStarted,
        [SkillTemplate.Shield] = 9,
        [21] = 10,
        [SkillTemplate.Dance] = 27,
        [28] = 28,
    };

    public static int? Of(int templateId) => ByTemplate.TryGetValue(templateId, out int state) ? state : null;
}
