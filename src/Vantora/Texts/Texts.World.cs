namespace Vantora;

/// <summary>Tasks, hints, events.</summary>
internal static partial class Texts
{
    public const string NoPillsLeft = "Đã hết Đan. Cậu hãy về thu hoạch thêm";
    public const string AlreadyInZone = "Bạn đang ở khu vực này";
    public const string GoAndFind = "Hãy đi tìm ";
    public const string At = " ở ";
    public const string ToReceiveTask = " để nhận nhiệm vụ.";
    public const string AllTasksDone = "Bạn đã hoàn thành hết nhiệm vụ phiên bản này, vui lòng chờ cho đến khi ra phiên bản tiếp theo.";
    public static readonly string[] Exhausted = ["Kiệt sức", "Chờ", "Về nhà", "Hồi sinh\nngay\n(1 ngọc)"];
    public static readonly string[] Tips =
    [
        "Đan dùng để tăng KI và HP ngay lập tức",
        "Bạn chỉ mang theo người được 10 hạt đan. Nếu muốn mang nhiều hơn, hãy xin từ bạn bè trong gia tộc",
        "Khi đủ điểm linh lực, bạn có thể học miễn phí mọi sách kỹ năng từ Sư Phù",
        "Bạn không thể bay, dùng kỹ năng, nếu hết KI",
        "Tấn công quái vật cùng bạn bè trong Gia Tộc sẽ mang lại nhiều điểm linh lực hơn đánh một mình",
        "Tập luyện với bạn bè tại khu vực thích hợp sẽ mang lại nhiều điểm linh lực hơn đánh quái vật",
        "Khi được nâng cấp, Đan sẽ phục hồi nhiều HP và KI hơn",
        "Vào trò chơi đều đặn mỗi ngày để nhận được Ngọc miễn phí",
        "Đùi gà sẽ phục hồi 100% HP, KI. Cà chua phục hồi 100% KI. Cà rốt phục hồi 100% HP",
        "Cây Đan kết một hạt sau một thời gian, cho dù bạn đang offline",
        "Sau 3 ngày không tham gia trò chơi, bạn sẽ bị giảm linh khí do lười luyện tập",
        "Bạn sẽ giảm thể lực khi đánh quái, nhưng sẽ tăng lại thể lực khi không đánh nữa",
        "Khi hết ngọc, bạn hãy đến gặp Cụ Trúc",
    ];
    public const string JoinClassForTasks = "Sau khi gia nhập vào lớp học, thì có thể nhận nhiệm vụ từ hiệu trưởng";
    public const string Defeat = "Tiêu diệt";
    public const string CatchBeast = "Bắt tà thú";
    public const string YouReceive = "Bạn nhận được";
    public const string GoToBlinkingPlace = "Hãy đến vị trí chớp nháy trên bản đồ để làm nhiệm vụ";
    public const string Talk = "Nói chuyện";
    public const string Miss = "Hụt";
    public const string PressTwice = "Nhấn 2 lần";
    public const string CanHarvest = "Có thể thu hoạch";
    public const string PressYToAgree = "Nhấn Y để đồng ý (";
    public const string PressHashToAgree = "Nhấn # để đồng ý (";
    public const string NoPillNeeded = "HP và KI đã đầy, không cần dùng Đan";
    public const string TaskPlace = "Địa điểm nhiệm vụ";
    public const string NoTask = "Không có nhiệm vụ";
    public const string DoneReward = "Hoàn thành, thưởng ";
    public const string Achievements = "Nhiệm vụ thành tích";
    public const string Equipment = "Trang bị";
    public const string YouLack = "Bạn không đủ";
    public const string Maintenance = "Chức năng tạm dừng để bảo trì";
    public const string Floors = "tầng";
    public const string LuckyNumber = "Con số may mắn";
    public const string Abracadabra = "Úm ba la xì bùa...";
    public const string BetterLuckNextTime = "Chúc con may mắn lần sau";
    public const string Congratulations = "Chúc mừng con nhé";
    public const string SpeedUp = "Tăng tốc";
    public const string AskTravelToFuture = "Bạn có đến tương lai ngay bây giờ với giá 1 ngọc không ?";
    public const string LuckyNumberWon = "Xin chúc mừng, bạn đã giành được giải thưởng Con số may mắn";
}
