namespace Vantora.Data;

/// <summary>What the server has sent for the pages of the panel. It belongs to the character that plays.</summary>
internal sealed class PanelData
{
    /// <summary>Maps to which the player can travel at once. The server knows them by their place in the list.</summary>
    public Destination[] Destinations { get; set; } = [];

    /// <summary>What the server offers to do with the player who is chosen.</summary>
    public PlayerChoice[] PlayerChoices { get; set; } = [];
    public InfoTab[] InfoTabs { get; set; } = [];

    /// <summary>The gift that the character was born with, in the server's words.</summary>
    public InfoRow? InnateSkill { get; set; }
    public GemCave? GemCave { get; set; }

    /// <summary>The best players or clans, as the server last listed them.</summary>
    public Ranking? Ranking { get; set; }

    /// <summary>Effects that the player can switch on now, by the number of their button.</summary>
    public bool[] EffectOffers { get; } = new bool[3];

    /// <summary>The account's page ends with its deletion.</summary>
    public bool CanDeleteAccount { get; set; }
}

internal readonly record struct Destination(string Name, string Detail);

internal readonly record struct PlayerChoice(string Caption, string Detail, int Id);

internal sealed record InfoTab(string Title, string Subtitle, InfoRow[] Rows);

/// <param name="IconId">Small image.</param>
/// <param name="Text">What it says.</param>
internal readonly record struct InfoRow(int IconId, string Text);

internal sealed record Ranking(bool IsOfClans, string Title, PanelListEntry[] Entries);

/// <summary>A place in a ranking, and the figure of whoever holds it.</summary>
/// <param name="IconId">Small image; -1 for the head of the figure.</param>
/// <param name="StatusText">"online" for somebody who can be met.</param>
internal sealed record PanelListEntry(int RankNumber, int PlayerId, int HeadPartId, int IconId, int LegPartId, int BodyPartId, string Name, string StatusText, string DetailText);

/// <summary>Gems that grow in a cave of the player's own.</summary>
/// <param name="Level">0 while the cave is closed.</param>
/// <param name="Gems">One for each of its places.</param>
internal sealed record GemCave(int Level, CaveGem[] Gems)
{
    public const int Places = 5;
}

/// <param name="ItemId">-1 for an empty place.</param>
/// <param name="Goal">Years that it should reach.</param>
/// <param name="Level">How far it has grown.</param>
/// <param name="Years">Years that it has grown.</param>
internal readonly record struct CaveGem(int ItemId, int Goal, int Level, int Years);
