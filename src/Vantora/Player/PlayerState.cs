using Vantora.Data;

namespace Vantora.Player;

/// <summary>
/// What the player has and knows, by subject. The server's messages write it; the panel, the display and the player's helpers
/// read it. Each character that comes in begins with a new one.
/// </summary>
internal sealed class PlayerState
{
    public const int EffectButtons = 3;

    public Purse Purse { get; } = new();
    public Bag Bag { get; } = new();
    public Chest Chest { get; } = new();
    public Travel Travel { get; } = new();
    public People People { get; } = new();
    public Clan Clan { get; } = new();
    public Tasks Tasks { get; } = new();

    /// <summary>The shop that the player visited last.</summary>
    public Shop? Shop { get; set; }

    /// <summary>Null while the player trades with nobody.</summary>
    public Trade? Trade { get; set; }

    /// <summary>The forge that the player visited last.</summary>
    public Forge? Forge { get; set; }

    public IReadOnlyList<Achievement> Achievements { get; set; } = [];
    public Ranking? Ranking { get; set; }

    /// <summary>Bosses that can be met now.</summary>
    public Ranking? Bosses { get; set; }
    public GemCave? GemCave { get; set; }
    public CardBook Cards { get; } = new();

    /// <summary>Flags that the player can put on. The server knows them by their place in the list.</summary>
    public Item?[] Flags { get; set; } = [];

    /// <summary>Pages of text that the server wrote for the player.</summary>
    public InfoTab[] InfoTabs { get; set; } = [];

    /// <summary>The gift that the character was born with, in the server's words.</summary>
    public InfoRow? InnerPower { get; set; }

    /// <summary>Effects that the player can switch on now, by the number of their button.</summary>
    public bool[] EffectOffers { get; } = new bool[EffectButtons];

    /// <summary>Milliseconds by which the game's clock is ahead of the server's, which counts since 1970.</summary>
    public long ServerClockOffset { get; set; }

    /// <summary>The account's page ends with its deletion.</summary>
    public bool CanDeleteAccount { get; set; }

    /// <summary>The thing lies in the forge, or in what the player offers another one, although it is still in the bag.</summary>
    public bool IsPromised(Item item) => Forge?.Holds(item) == true || Trade?.Gives(item.Slot) == true;
}
