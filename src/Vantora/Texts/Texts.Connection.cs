namespace Vantora;

/// <summary>Choosing a server, connecting, fetching data.</summary>
internal static partial class Texts
{
    public const string ServerUnreachable = "Máy chủ tắt hoặc mất sóng";
    public const string OwnServerFailed = "Không mở được máy chủ trên máy này";
    public const string ChooseServer = "Chọn máy chủ";
    public const string Server = "Máy chủ";
    public const string PleaseWait = "Xin chờ";
    public const string NetworkTrouble = "Mạng của bạn đang gặp sự cố, vui lòng kiểm tra kết nối để tải dữ liệu !!!";
    public const string RestartToUpdate = "Xin khởi động lại game để cập nhật dữ liệu";
    public const string Remaining = "Còn lại";
    public const string DownloadData = "Tải dữ liệu";
    public const string DeleteData = "Xóa dữ liệu";
    public const string DeleteDataHint = "Bạn cần xóa trong trường hợp có lỗi tải dữ liệu. Khi xóa xong, bạn phải tải lại toàn bộ để có thể chơi.";
    public const string PlayNew = "Chơi mới";
    public const string PlayWithAccount = "Chơi TK";
}
