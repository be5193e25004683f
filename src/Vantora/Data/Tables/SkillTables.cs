using Vantora.Core;

namespace Vantora.Data.Tables;

/// <summary>The classes with their skills, and every level of every skill by its id.</summary>
internal sealed record SkillTables(CharClass[] CharClasses, SkillTemplates Skills)
{
    /// <summary>Reads what follows the version.</summary>
    /// <param name="data">The tables.</param>
    /// <param name="wrap">Breaks a description into lines.</param>
    public static SkillTables Read(DataReader data, Func<string, IReadOnlyList<string>> wrap)
    {
        data.ReadArray(data.ReadByte(), static d => d.ReadUTF());   // names of options that no skill has
        var skills = new SkillTemplates();
        int classId = 0;
        var classes = data.ReadArray(data.ReadByte(), d => new CharClass
        {
            ClassId = classId++,
            Name = d.ReadUTF(),
            SkillTemplates = d.ReadArray(d.ReadByte(), template => ReadTemplate(template, skills, wrap)),
        });
        return new SkillTables(classes, skills);
    }

    private static SkillTemplate ReadTemplate(DataReader data, SkillTemplates skills, Func<string, IReadOnlyList<string>> wrap)
    {
        var template = new SkillTemplate
        {
            TemplateId = data.ReadByte(),
            Name = data.ReadUTF(),
            MaxLevel = data.ReadByte(),
            CostKind = (SkillCost)data.ReadByte(),
            Kind = (SkillKind)data.ReadByte(),
            IconId = data.ReadShort(),
            LevelText = data.ReadUTF(),
            DescriptionLines = wrap(data.ReadUTF()),
        };
        template.Levels = data.ReadArray(data.ReadByte(), d => ReadLevel(d, template));
        foreach (var skill in template.Levels)
            skills.Register(skill);
        return template;
    }

    private static Skill ReadLevel(DataReader data, SkillTemplate template)
    {
        int skillId = data.ReadShort(), level = data.ReadByte();
        long powerRequired = data.ReadLong();
        int kiCost = data.ReadShort(), cooldown = data.ReadInt(), rangeX = data.ReadShort(), rangeY = data.ReadShort();
        data.ReadByte();    // how many targets at once: the server counts them
        int effectValue = data.ReadShort();
        data.ReadShort();   // a price that nobody asks for
        return new Skill
        {
            Template = template,
            SkillId = skillId,
            Level = level,
            PowerRequired = powerRequired,
            KiCost = kiCost,
            CooldownMs = cooldown,
            RangeX = rangeX,
            RangeY = rangeY,
            EffectValue = effectValue,
            Info = data.ReadUTF(),
        };
    }
}
