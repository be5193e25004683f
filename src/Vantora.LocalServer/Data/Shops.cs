namespace Vantora.LocalServer.Data;

/// <summary>What the shops sell: one list a tab. Everybody is only shown what his people can wear.</summary>
internal static class Shops
{
    public static readonly Dictionary<string, (string Title, int[] Items)[]> Table = new()
    {
        ["medicine"] = [("Đan\nsen", [3, 4, 5]), ("Món\nngon", [27, 28, 60, 61, 62]), ("Bí\nkíp", [30]), ("Đan\nquý", [1493, 1494, 1497])],
        ["armour"] = [("Áo\nquần", [6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 46, 47, 48, 49, 52, 53, 54, 55]), ("Găng\ngiày", [18, 19, 20, 21, 22, 23]), ("Quý\nhiếm", [16, 17, 50, 51, 56, 57, 24, 25])],
        ["gifts"] = [("Quà\nhội", [26, 29, 30, 36, Items.GoldBar]), ("Thú\ncưỡi", [346, 58, 349, 396, 532]), ("Cải\ntrang", [Items.DancerCostume]), ("Tiện\ních", [193, 194, 454, 921, 1129, 1281])],
    };
}
