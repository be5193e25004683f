namespace Vantora;

/// <summary>Trading with players, the consignment shop.</summary>
internal static partial class Texts
{
    public const string Trade = "Giao dịch";
    public const string WrongGold = "Nhập sai số tiền, vui lòng nhập lại";
    public const string WrongCount = "Nhập sai số lượng, vui lòng nhập lại";
    public const string WantsToTrade = " muốn giao dịch với bạn, bạn có đồng ý không ?";
}
