namespace Vantora.Panels.Items;

/// <summary>What belongs into the places for worn things.</summary>
internal static class SlotNames
{
    private static readonly string[] Player =
    [
        "Áo", "Quần", "Găng Tay", "Giày", "Rada", "Cải Trang", "Giáp Luyện Tập - Danh Hiệu", "Pet Theo Sau", "Đeo Lưng", "Thú Cưỡi",
        "Linh Thú", "Chân Mệnh", "Tu Tiên", "Tu Tiên", "Găng Phụ", "Nguyên Hồn", "Bí Kíp Tuyệt Kĩ",
    ];

    private static readonly string[] Follower = ["Áo", "Quần", "Găng Tay", "Giày", "Rada", "Cải Trang", "Giáp Luyện Tập - Danh Hiệu", "Đeo Lưng"];

    public static string OfPlayer(int slot) => (uint)slot < (uint)Player.Length ? Player[slot] : "";

    /// <summary>Of a pet or companion.</summary>
    public static string OfFollower(int slot) => (uint)slot < (uint)Follower.Length ? Follower[slot] : "";
}
