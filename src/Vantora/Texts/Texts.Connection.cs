namespace Vantora;

/// <summary>Choosing a server, connecting, fetching data.</summary>
internal static partial class Texts
{
    public const string ServerUnreachable = "Máy chủ tắt hoặc mất sóng";
    public const string OwnServerFailed = "Không mở được máy chủ trên máy này";
    public const string ChooseServer = "Chọn máy chủ";
    public const string Server = "Máy chủ";
    public const string PleaseWait = "Xin chờ";

    /// <summary>For those who wait for a sign-in.</summary>
    public static readonly string[] Tips =
    [
        "Đan dùng để tăng KI và HP ngay lập tức",
        "Bạn chỉ mang theo người được 10 hạt đan. Nếu muốn mang nhiều hơn, hãy xin từ bạn bè trong gia tộc",
        "Khi đủ điểm linh lực, bạn có thể học miễn phí mọi sách kỹ năng ở chỗ Thầy Đồ Nghiên",
        "Bạn không thể bay, dùng kỹ năng, nếu hết KI",
        "Tấn công quái vật cùng bạn bè trong Gia Tộc sẽ mang lại nhiều điểm linh lực hơn đánh một mình",
        "Tập luyện với bạn bè tại khu vực thích hợp sẽ mang lại nhiều điểm linh lực hơn đánh quái vật",
        "Khi được nâng cấp, Đan sẽ phục hồi nhiều HP và KI hơn",
        "Vào trò chơi đều đặn mỗi ngày để nhận được Ngọc miễn phí",
        "Đùi gà sẽ phục hồi 100% HP, KI. Cà chua phục hồi 100% KI. Cà rốt phục hồi 100% HP",
        "Cây Đan kết một hạt sau một thời gian, cho dù bạn đang offline",
        "Sau 3 ngày không tham gia trò chơi, bạn sẽ bị giảm linh khí do lười luyện tập",
        "Bạn sẽ giảm thể lực khi đánh quái, nhưng sẽ tăng lại thể lực khi không đánh nữa",
        "Nếu hết Ngọc, hãy đến gặp Cụ Trúc để biết cách kiếm thêm",
    ];

    public const string NetworkTrouble = "Mạng của bạn đang gặp sự cố, vui lòng kiểm tra kết nối để tải dữ liệu !!!";
    public const string RestartToUpdate = "Xin khởi động lại game để cập nhật dữ liệu";
    public const string Remaining = "Còn lại";
    public const string DownloadData = "Tải dữ liệu";
    public const string DeleteData = "Xóa dữ liệu";
    public const string DeleteDataHint = "Bạn cần xóa trong trường hợp có lỗi tải dữ liệu. Khi xóa xong, bạn phải tải lại toàn bộ để có thể chơi.";
    public const string PlayNew = "Chơi mới";
    public const string PlayWithAccount = "Chơi TK";
}
