using Vantora.Core;

namespace Vantora.World.Characters;

/// <summary>What a character has chosen: at most one of the four.</summary>
internal sealed partial class Focus
{
    public Mob? Mob { get; set; }
    public Npc? Npc { get; set; }
    public Char? Char { get; set; }
    public GroundItem? Item { get; set; }

    /// <summary>The player chose it himself: it stays as long as it can be seen.</summary>
    public bool IsPinned { get; set; }

    /// <summary>Whom another character's attack hits, as the server told.</summary>
    public IReadOnlyList<Mob> TargetMobs { get; set; } = [];
    public IReadOnlyList<Char> TargetChars { get; set; } = [];

    /// <summary>Whom this character duels.</summary>
    public int DuelOpponentId { get; set; } = World.Char.Nobody;

    /// <summary>Whom it may attack freely.</summary>
    public int KillTargetId { get; set; } = World.Char.Nobody;

    /// <summary>Option that the player chose for this character in a list of the server's.</summary>
    public int SelectedOption { get; set; }

    /// <summary>The monster that belongs to the character.</summary>
    public Mob? PetMob { get; set; }
}
