using Vantora.Core;
using Vantora.Data;
using Vantora.World.Characters;

namespace Vantora.World;

/// <summary>
/// Somebody on the map: the player, other players, companions, villagers and the server's own figures. Who it is stands here;
/// what it can do, wears and suffers is in its parts.
/// </summary>
internal partial class Char : IWorldObject
{
    /// <summary>No character has this id.</summary>
    public const int Nobody = -9999;

    public Char(GameClient client)
    {
        Client = client;
        Vitals = new Vitals();
        Motion = new Motion();
        Focus = new Focus();
        Skills = new SkillBook();
        Cast = new Cast();
        SpecialSkill = new SpecialSkill();
        SwordHit = new SwordHit();
        Look = new Look();
        Mount = new Mount();
        Adornments = new Adornments();
        DamageShown = new DamageShown();
        States = new TimedStates();
    }

    protected GameClient Client { get; }

    public int CharId { get; set; }
    public string Name { get; set; } = "";

    /// <summary>The server keeps the name secret; the character can't be chosen.</summary>
    public bool NameHidden { get; set; }

    /// <summary>The player's own character.</summary>
    public bool IsMe { get; init; }

    /// <summary>The people that it belongs to, 0 to 2.</summary>
    public int Race { get; set; }
    public CharClass? CharClass { get; set; }
    public PkType PkType { get; set; }
    public int PkPoints { get; set; }

    /// <summary>0 for none; 8 fights all others.</summary>
    public int TeamFlag { get; set; }

    /// <summary>Small image of the flag.</summary>
    public int FlagImageId { get; set; }

    /// <summary>Clan of another character; -1 for none.</summary>
    public int ClanId { get; set; }

    /// <summary>The player's own clan.</summary>
    public ClanInfo? Clan { get; set; }

    /// <summary>0 leader, 1 deputy, 2 member.</summary>
    public int ClanRole { get; set; }
    public int TopRank { get; set; }
    public long AchievementPoints { get; set; }
    public long Power { get; set; }
    public long Potential { get; set; }
    public int LevelIndex { get; set; }

    /// <summary>Way to the next level, 0 to 10,000.</summary>
    public int LevelProgress { get; set; }

    /// <summary>The rank as the server words it.</summary>
    public string LevelText { get; set; } = "";

    /// <summary>What a companion was last told to do.</summary>
    public int PetMode { get; set; }

    /// <summary>Portrait of a villager; the others' follows from their heads.</summary>
    public int AvatarImageId { get; set; }

    /// <summary>The middle of its feet.</summary>
    public int X { get; set; } = 24;
    public int Y { get; set; } = 24;
    public int Vx { get; set; }
    public int Vy { get; set; }

    /// <summary>1 to the right, -1 to the left.</summary>
    public int Direction { get; set; } = 1;
    public CharStatus Status { get; set; } = CharStatus.Hurt;

    /// <summary>Ticks in the current status.</summary>
    public int StateTick { get; set; }

    /// <summary>Row of <see cref="Poses"/>.</summary>
    public int Pose { get; set; }
    public int Width { get; set; } = 22;
    public int Height { get; set; } = 32;

    public Vitals Vitals { get; }
    public Stats Stats { get; } = new();
    public Purse Purse { get; } = new();
    public Motion Motion { get; }
    public Focus Focus { get; }
    public SkillBook Skills { get; }
    public Cast Cast { get; }
    public SpecialSkill SpecialSkill { get; }
    public SwordHit SwordHit { get; }
    public CharItems Items { get; } = new();
    public Look Look { get; }
    public Mount Mount { get; }
    public Adornments Adornments { get; }
    public DamageShown DamageShown { get; }
    public TimedStates States { get; }
    public ServerFlags Flags { get; } = new();

    /// <summary>Task that the server named at sign-in; it counts until <see cref="Task"/> arrives.</summary>
    public int TaskId { get; set; }
    public GameTask? Task { get; set; }
    public List<HuntEntry> Hunts { get; } = [];

    /// <summary>Lies on the ground or is about to.</summary>
    public bool IsDead => Status is CharStatus.Die or CharStatus.DieMe;

    public bool IsFightPkType => PkType is PkType.Red or PkType.Orange;
}
