namespace Vantora;

/// <summary>Making a character, companions, other players, chat.</summary>
internal static partial class Texts
{
    public const string Character = "Nhân vật";
    public const string MissingName = "Bạn chưa nhập tên nhân vật";
    public const string NameTooShort = "Tên nhân vật quá ngắn";
    public const string NameTooLong = "Tên nhân vật không được quá 15 kí tự";
    public const string MustRename = "Nhân vật cần đổi tên";
    public const string CharacterName = "Tên nhân vật";
    public static readonly string[] Races = ["Người", "Da Xanh", "Khỉ"];
    public static readonly string[] DragonRaces = ["Rồng đất", "Rồng xanh", "Rồng đỏ"];
    public const string Create = "Tạo mới";
    public static readonly string[][] Hairstyles = [["Búi tóc", "Tóc dài", "Tóc ngắn"], ["Búp sen", "Lá non", "Cánh sen"], ["Mào bạc", "Râu trắng", "Lông xù"]];
    public static readonly string[][] DragonHairstyles = [["Sừng đất", "Sừng cong", "Sừng ngắn"], ["Vây xanh", "Vây dài", "Vây ngắn"], ["Bờm đỏ", "Bờm dài", "Bờm ngắn"]];
    public const string Attack = "Tấn công";
    public const string Protect = "Bảo vệ";
    public const string Follow = "Đi theo";
    public const string Status = "Trạng thái";
    public const string GoHome = "Về nhà";
    public const string Transform = "Biến hình";
    public const string Companion = "Đạo Lữ";
    public const string ToCompanion = "Cho\nĐạo Lữ";
    public const string AskMergeCompanion = "Bạn có chắc muốn kết hợp vĩnh viễn với Đạo Lữ của mình không? Bạn sẽ mất Đạo Lữ và toàn bộ trang bị Đạo Lữ đang mặc, toàn bộ linh khí của Đạo Lữ sẽ chuyển thành linh lực của bạn";
    public const string WinsAndLosses = "Thắng/Thua: ";
    public static readonly string[] PlayerMenu = ["Thách đấu", "Luyện tập", "Cừu sát", "Kết bạn", "Mời vào Gia Tộc", "Phục hồi", "Xem thông tin", "Chat riêng", "Mời vào tộc", "Chặn xin vào tộc"];
    public static readonly string[] PlayerMenuOfMasters = ["Buff\nPlayer", "Dịch\nChuyển", "Kick", "Ban"];
    public const string HostilityPoints = "Điểm hiếu chiến của bạn hiện tại là ";
    public const string HuntsYou = " bắt đầu cừu sát bạn";
    public const string IsOnline = "Đang online";
    public const string IsOffline = "Đang offline";
    public const string MakeFriends = "Kết bạn";
    public const string ChatPlayer = "Chat player";
    public const string ChatWith = "Chat với";
    public const string TooFewGemsForWorldChat = "Bạn không đủ ngọc để chat kênh thế giới";
    public const string WorldChatChannel = "Chat kênh thế giới";
    public const string Visit = "Dịch\nchuyển tới";
    public const string TeleportTo = "Dịch \nchuyển tới";
}
