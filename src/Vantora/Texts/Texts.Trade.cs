namespace Vantora;

/// <summary>Trading with players, the consignment shop.</summary>
internal static partial class Texts
{
    public const string Trade = "Giao dịch";
    public const string HasNotLockedTrade = " chưa khóa giao dịch";
    public const string TradeNotLocked = "Chưa khóa giao dịch";
    public const string HasLockedTrade = " đã khóa giao dịch";
    public const string TradeLocked = "Đã khóa giao dịch";
    public const string LockTrade = "Khóa giao dịch";
    public const string WaitForOtherLock = "Chờ đối thủ khóa";
    public const string PressDone = "Nhất nút 'Xong'";
    public const string Done = "Xong";
    public const string OtherSide = "Đối phương";
    public const string You = "Bạn";
    public const string Lock = "Khóa";
    public const string TradeMoney = "Số tiền giao dịch";
    public const string EnterTradeMoney = "Nhập số tiền muốn giao dịch";
    public const string EnterMoney = "Nhập số tiền";
    public const string WrongMoney = "Nhập sai số tiền, vui lòng nhập lại";
    public const string TooLittleMoney = "Bạn không đủ tiền, vui lòng nhập lại";
    public const string EnterTradeAmount = "Nhập số lượng muốn giao dịch";
    public const string EnterAmount = "Nhập số lượng";
    public const string WrongAmount = "Nhập sai số lượng, vui lòng nhập lại";
    public const string ItemAlreadyThere = "Đã có vật phẩm này";
    public const string UnlockBeforeTrade = "Vui lòng mở khóa trước khi sử dụng vật phẩm để giao dịch";
    public const string AskTrade = "Bạn có chắc muốn giao dịch với những vật phẩm trên không ?";
    public const string WantsToTrade = " muốn giao dịch với bạn, bạn có đồng ý không ?";
    public const string AskConsignForRubies = "Khi bán thành công sẽ nhận lại Hồng Ngọc không phải Ngọc, bạn có muốn tiếp tục kí gửi?";
    public const string Consign = "Kí gửi";
    public const string SellForGoldButton = "Bán bằng\nvàng";
    public const string SellForGemsButton = "Bán bằng\nngọc";
    public const string SellForGold = "Bán bằng vàng";
    public const string SellForGems = "Bán bằng ngọc";
    public const string CancelConsignment = "Hủy\nkí gửi";
    public const string TakeMoney = "Nhận tiền";
    public const string OnSale = "Đang bán";
    public const string Sold = "Đã bán";
    public const string Amount = "Số lượng";
    public const string ToTop = "Up Top";
    public const string Page = "Trang";
    public const string PullDownForMore = "Kéo xuống để cập nhật thêm";
    public const string PullUpForMore = "Kéo lên để cập nhật thêm";
    public const string NothingOnSale = "Chưa có vật phẩm rao bán";
}
