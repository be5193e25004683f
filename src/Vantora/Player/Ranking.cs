namespace Vantora.Player;

/// <summary>The best players or clans.</summary>
internal sealed record Ranking(bool IsOfClans, string Title, PanelListEntry[] Entries);

/// <summary>A place in a ranking, and the figure of whoever holds it.</summary>
/// <param name="IconId">Small image; -1 for the head of the figure.</param>
/// <param name="StatusText">"online" for somebody who can be met.</param>
internal sealed record PanelListEntry(int RankNumber, int PlayerId, int HeadPartId, int IconId, int LegPartId, int BodyPartId, string Name, string StatusText, string DetailText);
