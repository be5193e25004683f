namespace Vantora;

/// <summary>Clans.</summary>
internal static partial class Texts
{
    public const string ClanCapsules = "Capsule cho Gia Tộc";
    public const string OwnCapsules = "Capsule cá nhân";
    public const string CapsulesOfClan = "Capsule Gia Tộc";
    public const string GivePills = "Cho đan";
    public const string ReceivePills = "Nhận đan";
    public const string AskForPills = "Xin đan";
    public const string Times = " lần";
    public const string Received = "Đã nhận";
    public const string JoinDate = "Ngày gia nhập";
    public const string CaveDate = "Ngày đi dt";
    public const string ClanLeader = "Gia Tộc chủ";
    public const string ClanDeputy = "Phó Gia Tộc";
    public const string SpiritPoints = "Điểm linh khí";
    public const string Members = "Thành viên";

    /// <summary>By the number of the rank.</summary>
    public static readonly string[] ClanRoles = [ClanLeader, ClanDeputy, Members];
    public static readonly string[] MembersButton = ["Thành", "viên"];
    public static readonly string[] ClanChatButton = ["Chat", "Gia Tộc"];
    public static readonly string[] LeaveClanButton = ["Rời", "Gia Tộc"];
    public static readonly string[] FoundClanButton = ["Lập", "Gia Tộc"];
    public static readonly string[] FindClanButton = ["Tìm", "Gia Tộc"];
    public static readonly string[] SloganButton = ["Khẩu", "hiệu"];
    public static readonly string[] EmblemButton = ["Biểu", "tượng"];
    public static readonly string[] AskForPillsButton = ["Xin", "đan"];
    public const string Clan = "Gia Tộc";
    public const string ClanLevel = "Cấp";
    public const string FoundedOn = "Ngày thành lập: ";
    public const string ClanList = "Danh sách Gia Tộc";
    public const string NotInClan = "Chưa vào Gia Tộc";
    public static readonly string[] AloneInClan = ["Hiện tại Gia Tộc chỉ có", " 1 thành viên là bạn.", " Xin chờ có người xin vào.", " Bạn có thể chọn vào nhân vật", " khác để mời họ vào Gia Tộc"];
    public const string EnterClanName = "Nhập tên Gia Tộc";
    public const string ClanName = "Tên Gia Tộc";
    public const string ClanChat = "Chat Gia Tộc";
    public const string EnterNewClanName = "Nhập tên Gia Tộc cần tạo";
    public const string EnterClanSlogan = "Nhập khẩu hiệu Gia Tộc";
    public const string AskJoinClan = "Bạn có muốn xin vào Gia Tộc ";
    public const string ChooseClanEmblem = "Chọn biểu tượng Gia Tộc";
    public const string AskToJoin = "Xin vào";
    public const string ViewMembers = "Xem thành\nviên";
    public const string MakeDeputy = "Phong\nphó Gia Tộc";
    public const string MakeLeader = "Phong\nchủ Gia Tộc";
    public const string TakeOffice = "Cắt chức";
    public const string RemoveMember = "Loại thành viên";
    public const string ClanNotFound = "Không tìm thấy Gia Tộc";
    public const string Ago = "trước";
    public const string SearchingClan = "Đang tìm Gia Tộc";
}
