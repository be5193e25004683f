namespace Vantora.LocalServer.Data;

/// <summary>What everybody may read again at any time. A number stays with its text, so that clients know what was read.</summary>
internal static class News
{
    public static readonly (int Id, string Title, string Text)[] Table =
    [
        (1, "Chào mừng đến thung lũng", "Sương Mai là máy chủ trên máy của bạn. Không cần mạng, không ai nhìn trộm, và tiến trình của bạn nằm lại đây."),
        (2, "Bắt đầu từ đâu?", "Cụ Trúc dưới gốc đa luôn có việc cần làm. Cô Sen bán hạt sen, Bác Rèn nâng cấp trang bị, Sư Phù và Thầy Đồ Nghiên dạy chiêu."),
        (3, "Đạo Lữ", "Đại Ca Mun ở nhà bạn biết vài người muốn đi cùng. Hãy ghé hỏi thăm, và nhớ mang hạt sen cho họ."),
        (4, "Chợ kí gửi", "Chủ Quán Hương nhận bán giúp đồ của bạn. Bán lấy thỏi vàng thì nhận thỏi vàng, bán lấy ngọc thì nhận hồng ngọc."),
    ];
}
