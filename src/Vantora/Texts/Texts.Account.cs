namespace Vantora;

/// <summary>Signing in, registering, protecting the account.</summary>
internal static partial class Texts
{
    public const string ChangeAccount = "Đổi tài khoản";
    public const string MissingMailOrPhone = "Bạn chưa nhập email hoặc số di động.";
    public const string MissingPassword = "Bạn chưa nhập mật khẩu";
    public const string AccountNotSaved = "Máy không lưu được tài khoản và mật khẩu này. Lần sau bạn phải nhập lại.";
    public const string GuestNotSaved = "Máy không lưu được tên nhân vật chưa đăng ký này. Hãy đăng ký tài khoản trước khi thoát, nếu không bạn sẽ mất nhân vật.";
    public const string GuestUnreadable = "Máy chưa đọc được tên nhân vật chưa đăng ký của bạn. Có thể chương trình khác đang giữ tệp này, hoặc bạn không có quyền đọc. Hãy thử lại sau:";
    public const string AccountNameTooShort = "Tên tài khoản phải nhiều hơn 5 ký tự";
    public const string InvalidPhone = "Số di động không hợp lệ. Xin nhập theo mẫu 0912345678 hoặc 84918765432";
    public const string InvalidMail = "Email không hợp lệ. Xin nhập theo mẫu ten@example.com hoặc ten@example.org";
    public const string RegisterButton = "Đăng ký\ntài khoản\nmới";
    public const string Password = "Mật khẩu";
    public const string CheckForRecovery = "Kiểm tra chính xác để lấy lại được tài khoản nếu sau này quên mật khẩu\n";
    public const string Account = "Tài khoản";
    public const string MailAddress = "Địa chỉ mail";
    public const string MailOrPhone = "Email hoặc số di động";
    public const string Register = "Đăng ký";
    public const string AskChangeGuest = "Bạn sẽ mất tài khoản đang chơi và không thể khôi phục được nếu đổi tài khoản khác, bạn có đồng ý không ?";
    public const string TryAgain = "Thử lại";
    public const string RegisterHint = "Vui lòng nhập số điện thoại hoặc địa chỉ email,sau đó nhập mật khẩu để tạo tài khoản mới";
    public const string FillInEverything = "Vui lòng nhập đủ thông tin";
}
