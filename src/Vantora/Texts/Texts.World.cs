namespace Vantora;

/// <summary>Tasks, hints, events.</summary>
internal static partial class Texts
{
    public const string NoPillsLeft = "Đã hết Đan. Cậu hãy về thu hoạch thêm";
    public const string JoinClassForTasks = "Sau khi gia nhập vào lớp học, thì có thể nhận nhiệm vụ từ hiệu trưởng";
    public const string NoTasks = "Không có nhiệm vụ";
    public const string YouReceive = "Bạn nhận được";
    public const string GoHome = "Về nhà";
    public const string Talk = "Nói chuyện";
    public const string Miss = "Hụt";
    public const string PressTwice = "Nhấn 2 lần";
    public const string CanHarvest = "Có thể thu hoạch";
    public const string Achievements = "Nhiệm vụ thành tích";
    public const string YouLack = "Bạn không đủ";
    public const string LuckyNumber = "Con số may mắn";
    public const string SpeedUp = "Tăng tốc";
    public const string AskTravelToFuture = "Bạn có đến tương lai ngay bây giờ với giá 1 ngọc không ?";
}
