using Vantora.Net;
using Vantora.World.Characters;

namespace Vantora.Panels.Growth;

/// <summary>One of the five values that potential raises, as the panel tells of it.</summary>
/// <param name="Stat">Its number in requests.</param>
/// <param name="Icon">Small picture of its row.</param>
/// <param name="Name">Its name in rows.</param>
/// <param name="ShortName">Takes the name's place in a row that would be too long.</param>
/// <param name="InQuestion">Its name within a sentence.</param>
/// <param name="Value">What it is without clothes and gifts.</param>
/// <param name="Bonus">What is added to that.</param>
/// <param name="Gain">What one raise adds.</param>
internal sealed record StatKind(
    Stat Stat, int Icon, string Name, string ShortName, string InQuestion, Func<Stats, double> Value, Func<Stats, long> Bonus, Func<Stats, int> Gain)
{
    /// <summary>In the order of the rows, which is that of their numbers.</summary>
    public static readonly StatKind[] All =
    [
        new(Stat.Hp, 567, Texts.Hp, "HPg", Texts.Hp, static s => s.BaseHp, static s => s.HpBonus, static s => s.HpPointStep),
        new(Stat.Ki, 569, Texts.Ki, "KIg", Texts.Ki, static s => s.BaseKi, static s => s.KiBonus, static s => s.KiPointStep),
        new(Stat.Damage, 568, Texts.Damage, "Sdg", "sức đánh", static s => s.BaseDamage, static s => s.DamageBonus, static s => s.DamagePointStep),
        new(Stat.Defence, 721, Texts.Armour, "Giáp", "giáp", static s => s.BaseDefence, static _ => 0, static _ => 1),
        new(Stat.Critical, 719, Texts.Critical, "CM", "chí mạng", static s => s.BaseCritical, static _ => 0, static _ => 1),
    ];

    /// <summary>The row of the first value that somebody has the potential to raise; null for none.</summary>
    public static int? FirstWithin(Char who)
    {
        for (int i = 0; i < All.Length; i++)
        {
            if (who.Potential >= All[i].PriceFor(who.Stats, who.Stats))
                return i;
        }

        return null;
    }

    public double PriceFor(Stats owner, Stats player, int raises = 1) => StatPrices.Of(Stat, Value(owner), player.StatPointCost, raises);
}
