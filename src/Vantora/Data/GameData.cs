using Vantora.Client;

namespace Vantora.Data;

/// <summary>
/// What the server tells once and the client keeps: items, skills, maps, monsters, body parts, animations. A new table replaces
/// the old one as a whole.
/// </summary>
internal sealed class GameData(GameClient client)
{
    public DataEffectTemplates Effects { get; } = new(client);
    public MobFigures MobFigures { get; } = new(client);
    public NoticeBoard Notices { get; } = new(client.Records);

    /// <summary>Body parts by id.</summary>
    public CharPart[] Parts { get; set; } = [];

    /// <summary>Small animations; number n is at n - 1.</summary>
    public SmallAnim[] SmallAnims { get; set; } = [];

    /// <summary>How skills are played, by animation number. Some numbers have none.</summary>
    public FrameSet?[] SkillAnims { get; set; } = [];

    /// <summary>Plain projectiles; number n is at n - 1.</summary>
    public ProjectileImageSet[] ProjectileSets { get; set; } = [];

    /// <summary>Homing projectiles.</summary>
    public DartTemplate[] Darts { get; set; } = [];

    /// <summary>Names of all maps by id.</summary>
    public string[] MapNames { get; set; } = [];

    /// <summary>Kinds of villagers by template id.</summary>
    public NpcTemplate[] NpcTemplates { get; set; } = [];

    /// <summary>Kinds of monsters by template id.</summary>
    public MobTemplate[] MobTemplates { get; set; } = [];

    /// <summary>Kinds of things that stand about on maps.</summary>
    public DecorationTemplate[] DecorationTemplates { get; set; } = [];

    /// <summary>What tiles do, for each tile set from 1 on.</summary>
    public TileFlags[][] TileFlags { get; set; } = [];

    /// <summary>Of the decorations' pictures.</summary>
    public PictureChecks BackgroundImageChecks { get; set; } = PictureChecks.None;

    public CharClass[] CharClasses { get; set; } = [];
    public SkillTemplates Skills { get; set; } = new();
    public ItemDefinitionTable Items { get; set; } = new();
    public ItemAttributeDefinition[] ItemAttributes { get; set; } = [];

    /// <summary>Power at which each level begins, ascending.</summary>
    public long[] LevelPowers { get; set; } = [];

    /// <summary>Portraits of those who speak to the player; the third is his guide's.</summary>
    public int[] SpeakerPortraits { get; set; } = [];

    /// <summary>Portraits by head.</summary>
    public Dictionary<int, int> Avatars { get; set; } = [];

    /// <summary>Heads that are shown in turn, each row under its first.</summary>
    public int[][] AnimatedHeads { get; set; } = [[542, 543]];

    /// <summary>As <see cref="AnimatedHeads"/>, for villagers.</summary>
    public int[][] AnimatedNpcHeads { get; set; } = [[542, 543]];

    /// <summary>Small images of the flags that characters may carry, by flag.</summary>
    public Dictionary<int, int> FlagImages { get; } = [];

    /// <summary>Effects over the heads of characters, by character.</summary>
    public Dictionary<int, int[]> HeadEffects { get; } = [];

    /// <summary>What characters carry on their backs, by bag id.</summary>
    public Dictionary<int, Emblem> BagImages { get; } = [];

    /// <summary>A body part, or the first one for an id that nobody has.</summary>
    public CharPart? Part(int id) => (uint)id < (uint)Parts.Length ? Parts[id] : Parts.Length > 0 ? Parts[0] : null;

    /// <summary>The name of a map; null for a number that none has.</summary>
    public string? MapName(int id) => (uint)id < (uint)MapNames.Length ? MapNames[id] : null;

    /// <summary>An animation by number, or null.</summary>
    public FrameSet? SkillAnim(int id) => (uint)id < (uint)SkillAnims.Length ? SkillAnims[id] : null;

    /// <summary>The animation of a skill; a skill without one borrows another's.</summary>
    public FrameSet? SkillAnim(Skill? skill)
    {
        int? substitute = skill?.Template?.TemplateId switch
        {
            SkillTemplate.Volley => 198,
            SkillTemplate.Vortex => 196,
            27 => 0,
            _ => null,
        };
        return (skill is null ? null : SkillAnim(skill.SkillId))
            ?? (substitute is { } id ? SkillAnim(id) : null)
            ?? Array.Find(SkillAnims, static anim => anim is not null);
    }
}
