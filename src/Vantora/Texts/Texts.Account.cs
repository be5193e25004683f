namespace Vantora;

/// <summary>Signing in, registering, protecting the account.</summary>
internal static partial class Texts
{
    public const string DeleteAccount = "Xóa tài khoản";
    public const string RegisterToProtect = "Đăng kí để bảo vệ tài khoản";
    public const string Registering = "Đang đăng ký";
    public const string ChangeAccount = "Đổi tài khoản";
    public const string MissingMailOrPhone = "Bạn chưa nhập email hoặc số di động.";
    public const string MissingPassword = "Bạn chưa nhập mật khẩu";
    public const string AccountNotSaved = "Máy không lưu được tài khoản và mật khẩu này. Lần sau bạn phải nhập lại.";
    public const string AccountNameTooShort = "Tên tài khoản phải nhiều hơn 5 ký tự";
    public const string InvalidPhone = "Số di động không hợp lệ. Xin nhập theo mẫu 0912345678 hoặc 84918765432";
    public const string InvalidMail = "Email không hợp lệ. Xin nhập theo mẫu ten@example.com hoặc ten@example.org";
    public const string RegisterButton = "Đăng ký\ntài khoản\nmới";
    public const string ForgottenPassword = "Quên M.khẩu";
    public const string Password = "Mật khẩu";
    public static readonly string[] NoAccountHint = ["Chưa có tài khoản xin", "chọn menu đăng ký."];
    public const string CheckForRecovery = "Kiểm tra chính xác để lấy lại được tài khoản nếu sau này quên mật khẩu\n";
    public const string Account = "Tài khoản";
    public const string MailAddress = "Địa chỉ mail";
    public const string AccountShort = "TK";
    public const string PasswordShort = "MK";
    public const string GameName = "Vantora";
    public const string SignIn = "Đăng nhập";
    public const string SignInShort = "Đ.Nhập";
    public const string Register = "Đăng ký";
    public const string ForumButton = "Website\ndiễn đàn";
    public const string AskChangeGuest = "Bạn sẽ mất tài khoản đang chơi và không thể khôi phục được nếu đổi tài khoản khác, bạn có đồng ý không ?";
    public const string RegisterHint = "Vui lòng nhập số điện thoại hoặc địa chỉ email,sau đó nhập mật khẩu để tạo tài khoản mới";
    public const string FillInEverything = "Vui lòng nhập đủ thông tin";
    public const string NotRegistered = "Chưa đăng ký";
    public const string VirtualKeyboard = "Bàn phím ảo";
    public const string ProtectionCode = "Mã bảo vệ";
    public const string EnterProtectionCode = "Nhập mã bảo vệ";
    public const string ProtectionCodeLength = "Mã bảo vệ phải có độ dài là 6 số.";
    public const string SendingSms = "Đang gửi tin nhắn..";
    public const string SmsSentWait = "Đã gửi tin nhắn, xin chờ tin nhắn xác nhận.";
    public const string CannotSendSms = "Không thể gởi tin nhắn. Xin kiểm tra tiền và thử khởi động lại game.";
    public const string SmsSent = "Gửi tin nhắn thành công";
    public const string SmsImpossible = "Không thể gửi tin nhắn";
    public const string GuessSent = "Chúc mừng bạn đã gởi tin nhắn dự đoán thành công.";
    public const string SmsFailed = "Tin nhắn gửi không thành công.";
    public const string PasswordLength = "Mật khẩu phải có độ dài là 6 ký tự.";
    public const string PasswordDigitsOnly = "Mật khẩu bảo vệ chỉ cho nhập số.";
    public const string EnterProtectionPassword = "Nhập mật khẩu bảo vệ";
    public const string AskEndProtection = "Bạn có muốn huỷ chức năng bảo vệ tài khoản không ?";
}
