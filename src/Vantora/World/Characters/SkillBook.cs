using Vantora.Core;
using Vantora.Data;

namespace Vantora.World.Characters;

/// <summary>The skills that a character has learned, and the one it uses.</summary>
internal sealed partial class SkillBook
{
    public List<Skill> Learned { get; } = [];

    /// <summary>Learned skills that can be used in a fight.</summary>
    public List<Skill> FightSkills { get; } = [];
    public Skill? Current { get; set; }

    /// <summary>Comes back after a skill that is used only once.</summary>
    public Skill? LastFightSkill { get; set; }

    /// <summary>Skills of a companion in the order of its list, with rows that tell how to get one.</summary>
    public IReadOnlyList<Skill> Rows { get; set; } = [];

    /// <summary>Animation that another character plays when its charge is released.</summary>
    public int AutoSkillId { get; set; }

    /// <summary>The level that a character has learned of a skill, or null.</summary>
    public Skill? Find(int templateId)
    {
        foreach (var skill in Learned)
        {
            if (skill.Template?.TemplateId == templateId)
                return skill;
        }

        return null;
    }
}
