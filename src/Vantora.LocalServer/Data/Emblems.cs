namespace Vantora.LocalServer.Data;

/// <summary>What a clan can have as its mark; a clan keeps the place in this table, and its members carry the thing on their backs.</summary>
internal static class Emblems
{
    public static readonly (string Name, string Picture)[] Table =
    [
        ("Lồng đèn", "icon/lantern"),
        ("Quạt giấy", "icon/fan"),
        ("Ngọc lục", "icon/gem-green"),
        ("Hồng ngọc", "icon/gem-red"),
        ("Chuông đồng", "icon/charm-bell"),
        ("Hồ lô", "icon/gourd"),
    ];

    /// <summary>Clients know things on backs by a number of their own, where 0 is nothing.</summary>
    public static int OnBack(int emblem) => emblem + 1;

    public static int EmblemOnBack(int number) => number - 1;
}
