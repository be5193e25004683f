using Vantora.Data;

namespace Vantora.World.Characters.Casting;

/// <summary>How the player's skill goes on, as the server is told.</summary>
internal static class SkillState
{
    public const int RecoveringOn = 1;
    public const int Recovering = 2;
    public const int RecoveringOff = 3;
    public const int ChargeStarted = 4;
    public const int ChargeReleased = 8;

    /// <summary>What the use of some skills is told as, by template.</summary>
    private static readonly Dictionary<int, int> ByTemplate = new()
    {
        [SkillTemplate.Blinding] = 0,
        [12] = 8,
        [SkillTemplate.ChangeShape] = 6,
        [SkillTemplate.Explosion] = 7,
        [19] = 9,
        [21] = 10,
        [27] = 27,
        [28] = 28,
    };

    public static int? Of(int templateId) => ByTemplate.TryGetValue(templateId, out int state) ? state : null;
}
