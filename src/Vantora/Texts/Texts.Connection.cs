namespace Vantora;

/// <summary>Choosing a server, connecting, fetching data.</summary>
internal static partial class Texts
{
    public const string AskOtherServer = "Bạn có muốn đổi máy chủ khác không?";
    public const string ChooseDefaultServer = "Chọn máy chủ mặc định";
    public const string ServerUnreachable = "Máy chủ tắt hoặc mất sóng";
    public const string OwnServerFailed = "Trò chơi không mở được máy chủ của riêng nó";
    public const string LowSettings = "Cấu hình thấp";
    public const string LowestSettings = "Cấu hình siêu thấp";
    public const string HighSettings = "Cấu hình cao";
    public const string PlayedOnServer = "Bạn đã từng chơi và có tài khoản Vantora Online ở máy chủ ";
    public const string PlayedOnServerEnd = " từ trước ?";
    public const string ChooseServerButton = "Chọn\nmáy chủ";
    public const string ChooseServer = "Chọn máy chủ";
    public const string Server = "Máy chủ";
    public const string Wait = "Chờ";
    public const string PleaseWait = "Xin chờ";
    public const string Connecting = "Đang kết nối";
    public const string SigningIn = "Đang đăng nhập";
    public const string Downloading = "Đang tải... ";
    public const string DownloadingPart = "Đang tải ";
    public const string ErrorRestart = "Có lỗi xảy ra, xin vui lòng khởi động lại game.";
    public const string Error = "Có lỗi xảy ra.";
    public const string ConnectionLost = "Mất kết nối với máy chủ ";
    public const string CannotConnect = "Không thể kết nối, xin kiểm tra lại GPRS/3G/Wifi.";
    public const string NetworkTrouble = "Mạng của bạn đang gặp sự cố, vui lòng kiểm tra kết nối để tải dữ liệu !!!";
    public const string Update = "Cập nhật";
    public const string ChangeRegion = "Đổi khu vực";
    public const string ChooseRegion = "Chọn khu vực";
    public const string Planet = "Hành tinh";
    public const string RestartToUpdate = "Xin khởi động lại game để cập nhật dữ liệu";
    public const string PlayGame = "Chơi game";
    public const string Remaining = "Còn lại";
    public const string NoAccountYet = "Chưa có tài khoản";
    public const string DownloadToPlay = "Vui lòng tải dữ liệu để chơi";
    public const string DownloadData = "Tải dữ liệu";
    public const string DeleteData = "Xóa dữ liệu";
    public const string DeleteDataHint = "Bạn cần xóa trong trường hợp có lỗi tải dữ liệu. Khi xóa xong, bạn phải tải lại toàn bộ để có thể chơi.";
    public const string PlayNew = "Chơi mới";
    public const string PlayWithAccount = "Chơi TK";
}
