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
    public static readonly string[] QuickKeysFromSeven = ["Vào\nphím 7", "Vào\nphím 8", "Vào\nphím 9", "Vào\nphím 10", "Vào\nphím 11", "", "", "", "", "", "", ""];
    public const string Locked = "Đã khóa";
    public const string NotLocked = "Không khóa";
    public static readonly string[] ForPeople = ["Dành cho Người", "Dành cho Da Xanh", "Dành cho Khỉ"];
    public const string UsableUntil = "Hạn dùng";
    public const string SpiritNeeded = "linh khí yêu cầu";
    public const string YourSpirit = "linh khí của bạn";
    public const string Used = "Đã dùng";
    public const string Slots = "ô";
    public const string Forever = "vĩnh viễn";
    public const string AssignQuickSlot = "Gán ô\nphím tắt";
    public const string IntoSlot = "Vào ô\nthứ ";
    public const string PutIntoChestButton = "Cất vào\nrương";
    public const string PutIntoChest = "Cất vào rương";
    public const string DropOnGround = "Bỏ ra đất";
    public const string Split = "Tách";
    public const string TakeOut = "Lấy ra";
    public const string TakeOff = "Bỏ ra";
    public const string WithdrawCoins = "Rút xu";
    public const string DepositCoins = "Cất xu";
    public const string TransferCoins = "Chuyển xu";
    public const string PutIn = "Cất vào";
    public const string Sell = "Bán";
    public const string SellMany = "Bán nhiều";
    public const string SellAll = "Bán hết";
    public const string Buy = "Mua";
    public const string BuyMany = "Mua nhiều";
    public const string Base = "gốc";
    public const string Needs = "cần";
    public const string Enough = "Đủ";
    public const string Free = "Miễn phí";
    public static readonly string[] FreeLines = ["Miễn", "phí"];
    public const string ChooseItem = "Chọn vật phẩm";
    public const string Any = "Bất kì";
    public const string Hello = "Xin chào!";
    public const string WhatToBuy = "Cậu muốn mua gì?";
    public const string WhatToLearn = "Con muốn học gì?";
    public const string LearnWith = "Học với";
    public const string BuyWith = "Mua bằng";
    public const string NotWhileExhausted = "Không thể thực hiện khi đang kiệt sức";
    public const string UseToCombine = "Sử dụng\nđể\nkết hợp";
    public const string UseToTrade = "Sử dụng\nđể\ngiao dịch";
    public const string AskPickUp = "Bạn có chắc muốn nhặt vật phẩm này không ?";
}
