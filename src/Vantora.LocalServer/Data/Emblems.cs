namespace Vantora.LocalServer.Data;

/// <summary>What a clan can have as its mark; a clan keeps the place in this table, and its members carry the thing on their backs.</summary>
internal static class Emblems
{
    public static readonly (string Name, string Picture)[] Table =
    [
        ("Đóa Sen", "emblem/sen"),
        ("Trống Đồng", "emblem/trong-dong"),
        ("Hạc Trắng", "emblem/hac"),
        ("Núi Đá Vôi", "emblem/nui"),
        ("Lũy Tre", "emblem/tre"),
        ("Sóng Biển", "emblem/song"),
        ("Hổ Giấy", "emblem/ho"),
        ("Rùa Vàng", "emblem/rua"),
    ];

    /// <summary>Clients know things on backs by a number of their own, where 0 is nothing.</summary>
    public static int OnBack(int emblem) => emblem + 1;

    public static int EmblemOnBack(int number) => number - 1;
}
