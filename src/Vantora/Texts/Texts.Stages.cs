namespace Vantora;

/// <summary>The gem cave and the other stages.</summary>
internal static partial class Texts
{
    public const string HowCaveIsOpened = "Sử Dụng Nhẫn Thời Không Sau Khi Giết Được Boss Black Kairo !!!";
    public const string NoCaveYet = "Chưa có level động";
    public const string HowGemsComeIn = "Mở hành trang, chọn một viên ngọc rồi chọn \"Thêm vào Động\".";
    public const string CaveIsFull = "Không còn ô nào trống trong Động Ngọc!";
    public const string YearsInCave = "Số năm muốn gửi";
    public const string YearsFromTo = "Số năm phải từ 1 đến 1000";
    public const string GemTooOld = "Tổng số năm tu luyện không được vượt quá 1000!";
    public const string GemLevel = "Cấp độ hiện tại: ";
    public const string GemYears = "Tu luyện: ";
    public const string GemGoal = "Mục tiêu: Đạt ";
    public const string YearsUnit = " Năm";
    public const string TouchOutsideToClose = "(Chạm ra ngoài để đóng)";
}
