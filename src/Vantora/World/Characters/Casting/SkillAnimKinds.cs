namespace Vantora.World.Characters.Casting;

/// <summary>
/// What the numbers of skill animations say. They stand in rows of seven, one for each level of a skill; a few rows are drawn for
/// the others, too.
/// </summary>
internal static class SkillAnimKinds
{
    /// <summary>A blow with hand or foot.</summary>
    public static bool IsBlow(int id) => id is 186 or (>= 0 and <= 6) or (>= 14 and <= 20) or (>= 28 and <= 34) or (>= 63 and <= 69) or 164 or 183 or 192;

    /// <summary>The character appears beside its target.</summary>
    public static bool IsLeap(int id) => id is >= 128 and <= 134;

    /// <summary>The character strikes out of a cloud.</summary>
    public static bool HasCloud(int id) => id is >= 107 and <= 113;

    /// <summary>The animation that plays in place of this one, or null.</summary>
    public static int? StandInFor(int id) => id switch
    {
        >= 21 and <= 27 => 196,
        >= 7 and <= 13 => 197,
        >= 35 and <= 41 => 198,
        165 => 106,
        >= 70 and <= 76 => 76,
        >= 128 and <= 134 => id - 65,
        >= 107 and <= 113 => id - 44,
        _ => null,
    };

    /// <summary>Simple blows look a little different each time: the first of their forms, and how many a character knows at this level.</summary>
    /// <param name="id">The animation's number.</param>
    /// <param name="isChanged">The character has changed its shape.</param>
    public static (int First, int Count)? VariantsOf(int id, bool isChanged) => id switch
    {
        >= 0 and <= 6 => (0, id + 4),
        >= 14 and <= 20 => (14, id - 10),
        >= 28 and <= 34 or 164 when isChanged => (105, 1),
        >= 28 and <= 34 or 164 => (28, id - 24),
        >= 63 and <= 69 => (63, id - 59),
        >= 107 and <= 109 => (107, id - 103),
        _ => null,
    };

    /// <summary>How much the whole body does: 1 for a blow, 2 for a skill, 3 for a great one.</summary>
    public static int StrikeOf(int id) => id switch
    {
        >= 70 and <= 83 or >= 97 and <= 104 or >= 156 and <= 185 => 3,
        >= 42 and <= 55 or >= 114 and <= 134 or >= 142 and <= 155 => 2,
        _ => 1,
    };
}
