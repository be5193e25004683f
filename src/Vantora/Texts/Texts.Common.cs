namespace Vantora;

/// <summary>Answers and buttons that every part of the game uses, and words for amounts.</summary>
internal static partial class Texts
{
    public const string Use = "Sử dụng";
    public const string Unlock = "Mở khóa";
    public const string PlayOn = "Chơi tiếp";
    public const string Choose = "Chọn";
    public const string Menu = "Menu";
    public const string Close = "Đóng";
    public const string On = "Bật";
    public const string Off = "Tắt";
    public const string Activate = "Kích hoạt";
    public const string Delete = "Xóa";
    public const string View = "Xem";
    public const string Continue = "Tiếp tục";
    public const string Next = "Tiếp theo";
    public const string Sort = "Sắp xếp";
    public const string Yes = "Có";
    public const string No = "Không";
    public const string Exit = "Thoát";
    public const string Chat = "Chat";
    public const string Ok = "OK";
    public const string TryAgain = "Thử lại";
    public const string Drop = "Bỏ";
    public const string Remember = "Nhớ";
    public const string Agree = "Đồng ý";
    public const string Cancel = "Hủy";
    public const string Enter = "Đi vào";
    public const string OpenLink = "Mở link";
    public const string AskQuit = "Bạn có muốn thoát game không ?";
    public const string WhatToDo = "Bạn muốn làm gì";
    public const string ChooseDestination = "Chọn nơi muốn đến";
    public const string Billion = "Tỉ";
    public const string Million = "Tr";
    public const string Gold = "vàng";
    public const string Gems = "ngọc";
    public const string Rubies = "hồng ngọc";
    public const string Months = "tháng";
    public const string Weeks = "tuần";
    public const string Days = "ngày";
    public const string Hours = "giờ";
    public const string Seconds = "giây";
    public const string Minutes = "phút";
    public const string Milliseconds = "miligiây";
    public const string TooMuchTopUp = "Hôm nay bạn đã nạp nhiều ngọc. Ngày mai hãy nạp tiếp nhé!";
    public const string TopUpGems = "Nạp Ngọc";
    public const string CardSerial = "Số seri";
    public const string CardCode = "Mã thẻ";
    public const string CardKinds = "Nạp thẻ Vina, Mobi, Viettel, Gate";
    public const string TopUpCard = "Nạp thẻ";
    public const string EnterSerial = "Vui lòng nhập số serial";
    public const string EnterCode = "Vui lòng nhập mã code";
    public const string TopUpMoney = "Nạp tiền";
    public const string TopUpNeedsTask = "Bạn phải hoàn thành nhiệm vụ tìm ngọc 6 sao mới có thể nạp tiền";
    public const string ReceiveGems = "Nhận ngọc";
}
