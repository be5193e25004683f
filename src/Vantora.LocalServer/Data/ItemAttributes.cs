using Vantora.Core;

namespace Vantora.LocalServer.Data;

/// <summary>Properties of items by number: "#" stands for the value, a text that begins with "$" is a mark without one.</summary>
internal static class ItemAttributes
{
    public const int Attack = 0;
    public const int AttackPercent = 1;
    public const int Defence = 2;
    public const int Hp = 6;
    public const int Ki = 7;
    public const int Critical = 14;
    public const int HpInThousands = 22;
    public const int KiInThousands = 23;
    public const int NotTradable = 30;
    public const int NameColour = 41;
    public const int Heals = 48;
    public const int Upgrade = 72;
    public const int PowerPercent = 101;
    public const int StarsSet = 102;
    public const int StarSlots = 107;
    public const int GemLevel = 211;
    public const int GemYears = 212;

    private const int Count = GemYears + 1;

    private static readonly Dictionary<int, string> Texts = new()
    {
        [Attack] = "Sức đánh +#",
        [AttackPercent] = "Sức đánh +#%",
        [Defence] = "Giáp +#",
        [5] = "Né đòn +#%",
        [Hp] = "HP +#",
        [Ki] = "KI +#",
        [Critical] = "Chí mạng +#%",
        [16] = "Tốc độ +#%",
        [HpInThousands] = "HP +#K",
        [KiInThousands] = "KI +#K",
        [27] = "+# HP mỗi 30 giây",
        [28] = "+# KI mỗi 30 giây",
        [NotTradable] = "$Không thể giao dịch",
        [34] = "$Tinh phẩm",
        [35] = "$Cực phẩm",
        [36] = "$Thần phẩm",
        [NameColour] = "Phẩm chất #",
        [Heals] = "Hồi # HP và KI",
        [50] = "Sức đánh +#%",
        [77] = "HP +#%",
        [93] = "Hạn dùng # ngày",
        [PowerPercent] = "Linh khí nhận được +#%",
        [Upgrade] = "Cấp #",
        [StarSlots] = "Số ô sao: #",
        [StarsSet] = "Số sao: #",
        [GemLevel] = "Ngọc cấp #",
        [GemYears] = "Đã tu luyện # năm",
    };

    /// <summary>Tells of a thing's quality, and is no strength that could grow.</summary>
    public static bool IsMark(int id) => id == NameColour || Texts.GetValueOrDefault(id, "").StartsWith('$');

    public static void Write(DataWriter table)
    {
        table.WriteByte(Count);
        for (int id = 0; id < Count; id++)
        {
            table.WriteUTF(Texts.GetValueOrDefault(id, "#"));
            table.WriteByte(0);
        }
    }
}
