using Vantora.Net;

namespace Vantora.LocalServer.Data;

/// <summary>One page of what someone says, and the answers below it: each leads to another page or does something.</summary>
internal sealed record NpcPage(string Text, params (string Answer, string Leads)[] Answers);

/// <summary>Someone to talk with. "start" is the first page.</summary>
internal sealed record NpcDefinition(int Id, string Name, int Head, int Body, int Legs, string Avatar, Dictionary<string, NpcPage> Pages);

/// <summary>
/// The people of the valley and what they say. An answer leads to a page of that name, or, behind "!", to a deed:
/// shop N, heal, box, home, ferry, task, learn.
/// </summary>
internal static class Npcs
{
    public const int Chest = 3;
    public const int BeanTree = 4;
    public const int Guide = 5;

    private static readonly NpcDefinition[] Table =
    [
        new(0, "Cụ Trúc", 170, 171, 172, "avatar/truonglang", new()
        {
            ["start"] = new("Sương hôm nay dày quá. Con tìm ta có việc gì?", ("Việc\ncần làm", "!task"), ("Chuyện\nthung lũng", "story"), ("Thôi ạ", "")),
            ["story"] = new("Ngày xưa, rồng mây nằm ngủ quanh núi đá. Hơi thở của rồng thành sương, vảy rơi thành suối.", ("Rồi sao\nnữa ạ?", "story2"), ("Con xin\nphép", "")),
            ["story2"] = new("Rồi có kẻ đánh cắp giấc mơ của rồng. Từ đó đèn hóa ma, giấy hóa hổ. Con khỏe lên thì đi tìm giấc mơ ấy về nhé.", ("Con hứa", "")),
        }),
        new(1, "Cô Sen", 173, 174, 175, "avatar/banthuoc", new()
        {
            ["start"] = new("Hạt sen mới hái đây! Ăn một hạt là hết mệt.", ("Mua\nthuốc", "!shop medicine"), ("Chữa\nthương", "!heal"), ("Để sau", "")),
        }),
        new(2, "Bác Rèn", 176, 177, 178, "avatar/thoren", new()
        {
            ["start"] = new("Muốn áo tốt thì phải có vàng tốt. Muốn có vàng tốt thì phải chịu khó!", ("Mua\ntrang bị", "!shop armour"), ("Hỏi chuyện", "talk"), ("Cháu đi đây", "")),
            ["talk"] = new("Vỏ ốc núi mài dao sắc lắm. Gặp con nào thì nhặt về cho bác.", ("Vâng ạ", "")),
        }),
        new(Chest, "Rương đồ", 170, 171, 172, "avatar/ruong", new() { ["start"] = new("", ("Mở\nrương", "!box")) }),
        new(BeanTree, "Cây sen tiên", 170, 171, 172, "avatar/banthuoc", []),
        new(Guide, "Hạc giấy", 185, 186, 187, "avatar/hac-giay", []),
        new(6, "Bia khu vực", 170, 171, 172, "avatar/thong-bao", []),
        new(7, "Lái Tư", 179, 180, 181, "avatar/laido", new()
        {
            ["start"] = new("Đò ghé bến nào, tùy cô cậu chọn. Trả bằng nụ cười cũng được.", ("Lên đò", "!ferry"), ("Về nhà", "!home"), ("Không đi", "")),
        }),
        new(8, "Sư Phù", 182, 183, 184, "avatar/suphu", new()
        {
            ["start"] = new("Võ là để giữ chỗ ngồi cho người yếu hơn mình. Muốn học gì nào?", ("Học\nchiêu", "!learn"), ("Lời khuyên", "advice"), ("Con đi tập", "")),
            ["advice"] = new("Đánh xa thì tốn KI, đánh gần thì tốn máu. Hết cả hai thì nhai hạt sen.", ("Con nhớ rồi", "")),
        }),
        new(9, "Lam Long", 185, 186, 187, "avatar/lamlong", new()
        {
            ["start"] = new("Lồng đèn này biết hát, nhưng chỉ hát khi không ai nghe.", ("Mua quà", "!shop gifts"), ("Chào", "")),
        }),
    ];

    /// <summary>The pictures that stand beside what people say.</summary>
    public static IEnumerable<string> Avatars => Table.Select(n => n.Avatar).Append("avatar/thong-bao").Distinct();

    public static NpcDefinition? Find(int id) => Array.Find(Table, n => n.Id == id);

    public static void Write(DataWriter table)
    {
        table.WriteByte(Table.Length);
        foreach (var npc in Table)
        {
            table.WriteUTF(npc.Name);
            table.WriteShort(npc.Head);
            table.WriteShort(npc.Body);
            table.WriteShort(npc.Legs);
            table.WriteByte(0);   // fixed menu rows: every menu is asked for
        }
    }
}
