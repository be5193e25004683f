namespace Vantora;

/// <summary>Bag, chest and shop.</summary>
internal static partial class Texts
{
    public static readonly string[] QuickKeys =
    [
        "Vào\nphím 1",
        "Vào\nphím 2",
        "Vào\nphím 3",
        "Vào\nphím 4",
        "Vào\nphím 5",
        "Vào\nphím 6",
        "Vào\nphím 7",
        "Vào\nphím 8",
        "Vào\nphím 9",
        "Vào\nphím 0",
        "Vào\nphím -",
        "Vào\nphím =",
    ];
    public static readonly string[] ForPeople = ["Dành cho Người", "Dành cho Da Xanh", "Dành cho Khỉ"];
    public const string ThingHasGone = "Vật phẩm không còn ở chỗ cũ";
    public const string SpiritNeeded = "linh khí yêu cầu";
    public const string YourSpirit = "linh khí của bạn";
    public const string PutIntoChestButton = "Cất vào\nrương";
    public const string TakeOut = "Lấy ra";
    public const string TakeOff = "Bỏ ra";
    public const string Sell = "Bán";
    public const string BuyMany = "Mua nhiều";
    public const string Hello = "Xin chào!";
    public const string WhatToBuy = "Cậu muốn mua gì?";
    public const string WhatToLearn = "Con muốn học gì?";
    public const string GiftsWait = "Có quà gửi cậu đây.";
    public const string NotWhileExhausted = "Không thể thực hiện khi đang kiệt sức";
    public const string UseToCombine = "Sử dụng\nđể\nkết hợp";
    public const string UseToTrade = "Sử dụng\nđể\ngiao dịch";
    public const string AskPickUp = "Bạn có chắc muốn nhặt vật phẩm này không ?";
}
