namespace Vantora.Player;

/// <summary>The best players, clans or bosses, as the server last listed them.</summary>
/// <param name="AsksServer">The server decides what choosing a row does, as in rankings of clans.</param>
internal sealed record Ranking(string Title, RankedEntry[] Entries, bool AsksServer = false);

/// <param name="Status">"online" for somebody who can be met.</param>
internal sealed record RankedEntry(int Rank, int Id, Figure Figure, string Name, string Status, string Detail);
