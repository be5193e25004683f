using Vantora.LocalServer.Pictures;
using Vantora.Net;
using static Vantora.LocalServer.Data.ItemAttributes;

namespace Vantora.LocalServer.Data;

/// <summary>What kind of thing an item is; clients know these numbers.</summary>
internal enum ItemType
{
    Top = 0,
    Legs = 1,
    Gloves = 2,
    Shoes = 3,
    Pendant = 4,
    Costume = 5,
    Bean = 6,
    Task = 8,
    Gold = 9,
    Gems = 10,
    Charm = 11,
    Thing = 12,
    Mount = 23,
    Food = 29,
    Rubies = 34,
}

/// <summary>One kind of item: what it is called, who may use it (race 3: everybody) and what it does.</summary>
internal sealed record ItemDefinition(
    int Id, ItemType Type, string Name, string Icon, string Description, int Race = ItemDefinition.AnyRace, int Power = 0, int Part = -1, int Price = 0, int Gems = 0,
    params (int Attribute, int Value)[] Attributes)
{
    public const int AnyRace = 3;

    public bool IsWorn => Type is ItemType.Top or ItemType.Legs or ItemType.Gloves or ItemType.Shoes or ItemType.Pendant or ItemType.Costume or ItemType.Charm or ItemType.Mount;

    public bool IsStackable => !IsWorn;

    public bool IsMoney => Type is ItemType.Gold or ItemType.Gems or ItemType.Rubies;
}

internal static class Items
{
    public const int Gold = 0;
    public const int GemStone = 1;
    public const int Ruby = 2;
    public const int LotusSeed = 3;
    public const int GoldBar = 457;

    /// <summary>The flags one may carry, "none" first.</summary>
    public const int FirstFlag = 37;

    /// <summary>The numbers are the places in this list; only <see cref="Extra"/> has numbers of its own.</summary>
    private static readonly ItemDefinition[] Listed =
    [
        new(0, ItemType.Gold, "Vàng", "icon/vang", "Đồng vàng khắc hình hạc."),
        new(1, ItemType.Gems, "Ngọc", "icon/ngoc", "Viên ngọc xanh nhặt từ lòng suối."),
        new(2, ItemType.Rubies, "Hồng ngọc", "icon/hong-ngoc", "Đỏ như nắng cuối ngày trên vách đá."),
        new(3, ItemType.Bean, "Hạt sen tiên", "icon/hat-sen", "Nhai một hạt, khỏe cả buổi.", Price: 200, Attributes: (Heals, 500)),
        new(4, ItemType.Bean, "Hạt sen tiên cấp 2", "icon/hat-sen", "Hạt sen già, hồi phục nhiều hơn.", Power: 20_000, Price: 900, Attributes: (Heals, 2_000)),
        new(5, ItemType.Bean, "Hạt sen tiên cấp 3", "icon/hat-sen", "Ủ trong sương ba mùa trăng.", Power: 200_000, Price: 4_000, Attributes: (Heals, 8_000)),

        // Clothes of the three peoples.
        new(6, ItemType.Top, "Áo vải trúc", "icon/ao", "Mát như bóng tre.", 0, Part: 157, Price: 300, Attributes: (Defence, 2)),
        new(7, ItemType.Legs, "Quần vải trúc", "icon/quan", "Có túi giấu kẹo.", 0, Part: 158, Price: 250, Attributes: (Hp, 30)),
        new(8, ItemType.Top, "Áo lá sen", "icon/ao", "Nước đổ lên là trôi.", 1, Part: 153, Price: 300, Attributes: (Defence, 2)),
        new(9, ItemType.Legs, "Quần lá sen", "icon/quan", "Thơm mùi đầm sớm.", 1, Part: 154, Price: 250, Attributes: (Hp, 30)),
        new(10, ItemType.Top, "Áo da thú", "icon/ao", "Vá ba lần vẫn ấm.", 2, Part: 151, Price: 300, Attributes: (Defence, 2)),
        new(11, ItemType.Legs, "Quần da thú", "icon/quan", "Leo vách không rách.", 2, Part: 152, Price: 250, Attributes: (Hp, 30)),
        new(12, ItemType.Top, "Áo lụa hội làng", "icon/ao", "Chỉ mặc ngày rằm, nhưng hôm nào cũng là rằm.", Power: 5_000, Part: 160, Price: 6_000, Attributes: [(Defence, 12), (NameColour, 1)]),
        new(13, ItemType.Legs, "Quần lụa hội làng", "icon/quan", "Nhẹ như khói bếp.", Power: 5_000, Part: 161, Price: 5_500, Attributes: [(Hp, 220), (NameColour, 1)]),
        new(14, ItemType.Top, "Giáp tre rèn", "icon/giap", "Tre già chín lửa, dao chém không lọt.", Power: 60_000, Part: 162, Price: 45_000, Attributes: [(Defence, 60), (NameColour, 2)]),
        new(15, ItemType.Legs, "Hộ cước tre rèn", "icon/quan", "Đi xa không mỏi gối.", Power: 60_000, Part: 163, Price: 42_000, Attributes: [(Hp, 1_400), (NameColour, 2)]),
        new(16, ItemType.Top, "Áo ngàn cánh sen", "icon/ao", "Mỗi cánh là một lời chúc.", Power: 500_000, Part: 164, Gems: 60, Attributes: [(Defence, 260), (NameColour, 3), (34, 1)]),
        new(17, ItemType.Legs, "Quần ngàn cánh sen", "icon/quan", "Đi tới đâu hương theo tới đó.", Power: 500_000, Part: 165, Gems: 60, Attributes: [(HpInThousands, 8), (NameColour, 3), (34, 1)]),

        new(18, ItemType.Gloves, "Găng tập võ", "icon/gang", "Bọc vải cho đỡ đau tay.", Price: 350, Attributes: (Attack, 4)),
        new(19, ItemType.Gloves, "Găng móng hổ giấy", "icon/gang", "Giấy thôi, nhưng sắc.", Power: 8_000, Price: 7_500, Attributes: [(Attack, 38), (NameColour, 1)]),
        new(20, ItemType.Gloves, "Găng đá vôi", "icon/gang", "Đấm đâu in dấu đó.", Power: 90_000, Price: 60_000, Attributes: [(Attack, 190), (Critical, 2), (NameColour, 2)]),
        new(21, ItemType.Shoes, "Dép cỏ", "icon/giay", "Bện lúc rảnh, đi lúc vội.", Price: 300, Attributes: (Ki, 30)),
        new(22, ItemType.Shoes, "Hài thêu mây", "icon/giay", "Bước lên dốc như đi xuống.", Power: 8_000, Price: 7_000, Attributes: [(Ki, 240), (NameColour, 1)]),
        new(23, ItemType.Shoes, "Ủng da nghê", "icon/giay", "Nghê đá không thiếu da, nó cho đấy.", Power: 90_000, Price: 55_000, Attributes: [(Ki, 1_500), (NameColour, 2)]),
        new(24, ItemType.Pendant, "Ngọc bội sương", "icon/ngocboi", "Lúc nào cũng lành lạnh.", Power: 3_000, Price: 4_000, Attributes: (Critical, 1)),
        new(25, ItemType.Pendant, "Ngọc bội song hạc", "icon/ngocboi", "Hai con hạc không bao giờ bay lệch nhau.", Power: 120_000, Gems: 35, Attributes: [(Critical, 5), (NameColour, 3)]),
        new(26, ItemType.Charm, "Bùa bình an", "icon/bua", "Bà nội viết, chữ hơi run.", Power: 1_000, Price: 2_500, Attributes: (101, 10)),

        // Things to eat, to use and to collect.
        new(27, ItemType.Food, "Bánh chưng", "icon/banh-chung", "Gói lá dong, nhân đậu. Ăn xong khỏe ngay.", Price: 150, Attributes: (Heals, 300)),
        new(28, ItemType.Food, "Chè sen", "icon/che-sen", "Ngọt vừa phải, mát tận chân tóc.", Price: 600, Attributes: (Heals, 1_500)),
        new(29, ItemType.Thing, "Đèn trời nhỏ", "icon/den-troi", "Thắp lên là về tới nhà.", Price: 500),
        new(30, ItemType.Thing, "Sách võ rách bìa", "icon/sach", "Trang cuối bị ai xé mất rồi.", Power: 1_000, Price: 3_000),
        new(31, ItemType.Thing, "Mảnh vỏ ốc núi", "icon/vo-oc", "Thợ rèn mua lại để mài dao.", Price: 60),
        new(32, ItemType.Thing, "Giấy hổ nhàu", "icon/giay-ho", "Vẫn còn gầm khe khẽ.", Price: 90),
        new(33, ItemType.Thing, "Tim đèn ma", "icon/tim-den", "Không nóng, không tắt.", Price: 150),
        new(34, ItemType.Thing, "Lông cáo băng", "icon/long-cao", "Một sợi đủ lạnh cả vại nước.", Price: 400),
        new(35, ItemType.Task, "Thư của trưởng làng", "icon/thu", "Dán bằng cơm nguội."),
        new(36, ItemType.Thing, "Linh thạch", "icon/linhthach", "Đá uống sương nghìn năm.", Gems: 5),

        new(37, ItemType.Thing, "Hạ cờ", "icon/co-0", "Đi chơi trong hòa bình."),
        new(38, ItemType.Thing, "Cờ lam", "icon/co-1", "Đánh được người mang cờ khác màu."),
        new(39, ItemType.Thing, "Cờ đỏ", "icon/co-2", "Đánh được người mang cờ khác màu."),
        new(40, ItemType.Thing, "Cờ tím", "icon/co-3", "Đánh được người mang cờ khác màu."),
        new(41, ItemType.Thing, "Cờ vàng", "icon/co-4", "Đánh được người mang cờ khác màu."),
        new(42, ItemType.Thing, "Cờ lục", "icon/co-5", "Đánh được người mang cờ khác màu."),
        new(43, ItemType.Thing, "Cờ hồng", "icon/co-6", "Đánh được người mang cờ khác màu."),
        new(44, ItemType.Thing, "Cờ cam", "icon/co-7", "Đánh được người mang cờ khác màu."),
        new(45, ItemType.Thing, "Cờ đen", "icon/co-8", "Đánh được tất cả người mang cờ."),
    ];

    private static readonly ItemDefinition Extra = new(GoldBar, ItemType.Thing, "Thỏi vàng", "icon/thoi-vang", "Đổi được năm mươi vạn vàng.", Price: 500_000);

    public static IEnumerable<ItemDefinition> All => [.. Listed, Extra];

    public static ItemDefinition Get(int id) => Find(id) ?? throw new ArgumentOutOfRangeException(nameof(id), id, "No item has this number.");

    public static ItemDefinition? Find(int id) => id >= 0 && id < Listed.Length ? Listed[id] : id == GoldBar ? Extra : null;

    /// <summary>The bodies of the messages that bring the item tables, each behind its kind; the last one completes the set.</summary>
    public static IEnumerable<byte[]> Tables(SmallImages images)
    {
        yield return Table(0, ItemAttributes.Write);
        yield return Table(1, t =>
        {
            t.WriteShort(Listed.Length);
            foreach (var item in Listed)
                Write(t, item, images);
        });
        yield return Table(100, t => t.WriteShort(0));   // heads that change their picture: none
        yield return Table(101, t => t.WriteShort(0));
        yield return Table(2, t =>
        {
            t.WriteShort(Extra.Id);
            t.WriteShort(Extra.Id + 1);
            Write(t, Extra, images);
        });
    }

    private static byte[] Table(int kind, Action<DataWriter> write)
    {
        var table = new DataWriter();
        table.WriteByte(kind);
        write(table);
        return table.Written.ToArray();
    }

    private static void Write(DataWriter table, ItemDefinition item, SmallImages images)
    {
        table.WriteByte((int)item.Type);
        table.WriteByte(item.Race);
        table.WriteUTF(item.Name);
        table.WriteUTF(item.Description);
        table.WriteByte(1);
        table.WriteInt(item.Power);
        table.WriteShort(images.Id(item.Icon));
        table.WriteShort(item.Part);
        table.WriteBoolean(item.IsStackable);
    }
}
