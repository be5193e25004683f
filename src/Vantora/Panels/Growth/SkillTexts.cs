using System.Globalization;
using Vantora.Data;
using Vantora.Draw;
using Vantora.World.Characters.Casting;

namespace Vantora.Panels.Growth;

/// <summary>What the panel writes about a skill.</summary>
internal static class SkillTexts
{
    /// <summary>The level after the one that the player has; the first when he has none, null past the last.</summary>
    public static Skill? Next(SkillTemplate template, Skill? learned)
    {
        int level = learned?.Level ?? 0;
        return (learned is null || level != template.MaxLevel) && (uint)level < (uint)template.Levels.Count ? template.Levels[level] : null;
    }

    public static GrowthRow Row(SkillTemplate template, SkillBook skills)
    {
        var learned = skills.Find(template.TemplateId);
        var next = Next(template, learned);
        string price = Texts.FormatNumber(next?.PowerRequired ?? 0);
        var row = new GrowthRow(template.IconId, template.Name);
        if (learned is null)
            return row with { Second = template.TemplateId == SkillTemplate.Beam ? $"Đủ {price}{Texts.PointsThenLearn}" : $"Đủ {price} {Texts.PointsToTeacher}" };
        row = row with { Level = $"Cấp: {learned.Level}" };
        if (next is null)
            return row with { Second = Texts.HighestLevelReached };
        return template.IsSpecial
            ? row with { Second = Texts.Mastery + ":", Mastery = skills.MasteryOf(learned), MasteryText = $"({FormatMastery(skills.MasteryOf(learned))})" }
            : row with { Second = $"Cấp {learned.Level + 1} cần {price} {Texts.PotentialPointsUnit}" };
    }

    /// <summary>Everything about it: what it does now, and what the next level would bring.</summary>
    public static CardContent Card(SkillTemplate template, Skill? learned)
    {
        var next = Next(template, learned);
        List<CardLine> lines = [Line(template.Name, CardInk.Name), .. template.DescriptionLines.Select(static text => Line(text, CardInk.Sentence)), CardLine.Rule];
        if (learned is not null)
        {
            lines.Add(Line($"{Texts.Level}: {learned.Level}", CardInk.Fact));
            lines.AddRange(Effect(template, learned, CardInk.Value));
            lines.Add(CardLine.Rule);
            if (next is null)
                lines.Add(Line(Texts.HighestLevelReached, CardInk.Name));
            else if (!template.IsSpecial)
                lines.Add(Line($"{Texts.NextLevelNeeds}{Texts.FormatShort(next.PowerRequired)} {Texts.PotentialPointsUnit}", CardInk.Name));
            if (next is not null)
                lines.Add(Line(Value(template, next), CardInk.Good));
        }
        else if (next is not null)
        {
            lines.Add(Line(Texts.NotLearned, CardInk.Fact));
            lines.Add(Line($"{Texts.LearningNeeds}{Texts.FormatShort(next.PowerRequired)} {Texts.PotentialPointsUnit}", CardInk.Name));
            lines.AddRange(Effect(template, next, CardInk.Good));
        }

        return new CardContent(lines) { Icon = template.IconId, IsIconBelowRule = true };
    }

    /// <param name="mastery">Tenths of a percent.</param>
    internal static string FormatMastery(int mastery) =>
        mastery >= SkillBook.FullMastery ? "MAX" : (mastery / 10m).ToString("0.#", CultureInfo.InvariantCulture) + "%";

    private static IEnumerable<CardLine> Effect(SkillTemplate template, Skill skill, CardInk ink) =>
    [
        Line(Value(template, skill), ink),
        Line($"{Texts.KiUsed}{skill.KiCost}{(template.CostKind == SkillCost.PercentOfMaximum ? "%" : "")}", ink),
        Line($"{Texts.Cooldown}: {skill.CooldownText}s", ink),
    ];

    private static string Value(SkillTemplate template, Skill skill) => template.LevelText.Replace("#", Texts.FormatGrouped(skill.EffectValue), StringComparison.Ordinal);

    private static CardLine Line(string text, CardInk ink) => new(text, ink, TextAlign.Center);
}
