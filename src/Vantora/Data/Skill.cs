using System.Globalization;

namespace Vantora.Data;

/// <summary>One level of a skill. Everybody who has learned it refers to this same record.</summary>
internal sealed class Skill
{
    /// <summary>Null in a row that only tells how to get a skill; <see cref="Info"/> says it.</summary>
    public SkillTemplate? Template { get; init; }
    public int SkillId { get; init; }

    /// <summary>0 on a character means not learned.</summary>
    public int Level { get; init; }
    public bool IsLearned => Template is not { MaxLevel: > 0 } || Level != 0;
    public long PowerRequired { get; init; }
    public int CooldownMs { get; init; }
    public int RangeX { get; init; }
    public int RangeY { get; init; }
    public int KiCost { get; init; }

    /// <summary>Stands for "#" in the template's <see cref="SkillTemplate.LevelText"/>.</summary>
    public int EffectValue { get; init; }
    public string Info { get; init; } = "";

    /// <summary>The cooldown in seconds, without a unit.</summary>
    public string CooldownText
    {
        get
        {
            int rest = CooldownMs % 1000;
            string fraction = rest switch
            {
                0 => "",
                _ when rest % 100 == 0 => "." + (rest / 100).ToString(CultureInfo.InvariantCulture),
                _ => "." + (rest / 10).ToString("00", CultureInfo.InvariantCulture),
            };
            return (CooldownMs / 1000).ToString(CultureInfo.InvariantCulture) + fraction;
        }
    }
}
