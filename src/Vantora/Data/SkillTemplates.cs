namespace Vantora.Data;

/// <summary>All levels of all skills, by the id under which the server speaks of them.</summary>
internal sealed class SkillTemplates
{
    private readonly Dictionary<short, Skill> _skills = [];

    public int Count => _skills.Count;

    /// <summary>A later record of the same id replaces the earlier one.</summary>
    public void Register(Skill skill) => _skills[(short)skill.SkillId] = skill;

    public Skill? Find(int skillId) => _skills.GetValueOrDefault((short)skillId);
}
