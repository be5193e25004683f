using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>Teachers take potential for the next level of a skill.</summary>
internal static class Lessons
{
    public static int NextLevel(Hero hero, SkillTemplate skill) => hero.Record.Skills.GetValueOrDefault(skill.Id) + 1;

    public static long PriceOf(Hero hero, SkillTemplate skill) => skill.PriceAt(NextLevel(hero, skill));

    /// <summary>Teaches the next level; says why when it can't be done, or null.</summary>
    public static string? Learn(Hero hero, SkillTemplate skill)
    {
        int level = NextLevel(hero, skill);
        if (level > SkillTemplate.LevelCount)
            return "Bạn đã học hết chiêu này";
        long price = PriceOf(hero, skill);
        if (hero.Record.Potential < price)
            return $"Bạn cần {Texts.FormatGrouped(price)} linh lực để học {skill.Name} cấp {level}";
        hero.Record.Potential -= price;
        hero.Record.Skills[skill.Id] = level;
        hero.Player.Send(level == 1 ? CharacterMessage.SkillLearned : CharacterMessage.SkillChanged, m => m.WriteShort(skill.LevelId(level)));
        HeroMessages.SendStats(hero);
        return null;
    }
}
