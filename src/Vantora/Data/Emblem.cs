namespace Vantora.Data;

/// <summary>An emblem that clans can buy, or the pictures of something carried on the back.</summary>
/// <param name="Id">0 to 255.</param>
/// <param name="Name">Shown where emblems are sold.</param>
/// <param name="ImageIds">Small images; the first is the emblem.</param>
/// <param name="GoldPrice">0 when it isn't sold for gold.</param>
/// <param name="GemPrice">0 when it isn't sold for gems.</param>
internal sealed record Emblem(int Id, string Name, int[] ImageIds, int GoldPrice, int GemPrice)
{
    /// <summary>Stands in the table until the server has answered.</summary>
    public static readonly Emblem Requested = new(-1, "", [], 0, 0);
}
