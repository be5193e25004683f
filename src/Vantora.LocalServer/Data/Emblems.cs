namespace Vantora.LocalServer.Data;

/// <summary>What a clan can carry as its mark; a clan keeps the place in this table.</summary>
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
}
