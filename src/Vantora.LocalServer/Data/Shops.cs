using Vantora.Player;

namespace Vantora.LocalServer.Data;

/// <summary>A shop: what its offers are paid with, and one list of them a tab.</summary>
internal sealed record Shop(ShopKind Kind, params (string Title, int[] Items)[] Tabs);

/// <summary>The shops of the valley. Everybody is only shown what his people can wear.</summary>
internal static class Shops
{
    /// <summary>How many pieces a sack holds, and the percentage that they still cost there.</summary>
    public const int PiecesInSack = 50, SackPercent = 80;

    public static readonly Dictionary<string, Shop> Table = new()
    {
        ["medicine"] = new(ShopKind.Money, ("Đan\nsen", [3, 4, 5]), ("Món\nngon", [27, 28, 60, 61, 62]), ("Bí\nkíp", [Items.TornManual]), ("Đan\nquý", [1493, 1494, 1497])),
        ["armour"] = new(ShopKind.Money, ("Áo\nquần", [6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 46, 47, 48, 49, 52, 53, 54, 55]), ("Găng\ngiày", [18, 19, 20, 21, 22, 23]), ("Quý\nhiếm", [16, 17, 50, 51, 56, 57, 24, 25])),
        ["gifts"] = new(ShopKind.Money, ("Quà\nhội", [26, Items.HomeLantern, Items.TornManual, Items.SpiritStone, KnownItems.GoldBar]), ("Thú\ncưỡi", [346, 58, 349, 396, 532]), ("Cải\ntrang", [Items.DancerCostume]), ("Tiện\ních", [KnownItems.Capsule, KnownItems.SpecialCapsule])),
        ["lessons"] = new(ShopKind.Lessons, ("Chiêu\nthức", [.. Items.Lessons])),
        ["stones"] = new(ShopKind.OtherCurrency, ("Đổi\nlinh thạch", [24, 25, 26, Items.TornManual, Items.Ticket, KnownItems.SpecialCapsule])),
        ["sacks"] = new(ShopKind.Piles, ("Mua\ncả bao", [3, 4, 27, 28, 60, 61])),
        ["giftbox"] = new(ShopKind.Gifts, ("Hộp\nquà", [])),
    };
}
