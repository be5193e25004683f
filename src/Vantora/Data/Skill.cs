using System.Globalization;

namespace Vantora.Data;

/// <summary>One level of a skill. Everybody who has learned it refers to this same record.</summary>
internal sealed class Skill
{
    private const int FullMastery = 1000;

    /// <summary>Null in a row that only tells how to get a skill; <see cref="Info"/> says it.</summary>
    public SkillTemplate? Template { get; init; }
    public int SkillId { get; init; }

    /// <summary>0 on a character means not learned.</summary>
    public int Level { get; init; }
    public long PowerRequired { get; init; }
    public int CooldownMs { get; init; }
    public int RangeX { get; init; }
    public int RangeY { get; init; }
    public int KiCost { get; init; }

    /// <summary>Stands for "#" in the template's <see cref="SkillTemplate.LevelText"/>.</summary>
    public int EffectValue { get; init; }
    public string Info { get; init; } = "";

    /// <summary>Mastery of a special skill in tenths of a percent.</summary>
    public int Mastery { get; set; }

    /// <summary>When it was last used, on the client's clock.</summary>
    public long LastUseTime { get; set; } = long.MinValue / 2;

    public string MasteryText => Mastery >= FullMastery ? "MAX" : Tenths(Mastery) + "%";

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

    /// <summary>Milliseconds until it may be used again; 0 or less when it may.</summary>
    public long CooldownLeft(long now) => CooldownMs - (now - LastUseTime);

    private static string Tenths(int value)
    {
        string whole = (value / 10).ToString(CultureInfo.InvariantCulture);
        return value % 10 == 0 ? whole : whole + "." + (value % 10).ToString(CultureInfo.InvariantCulture);
    }
}
