namespace Vantora.LocalServer.Data;

/// <summary>What else than talking and fighting a task may ask for.</summary>
internal enum Deed
{
    None,
    GoToGate,
    EnterMap,
    EmptyChest,
    HarvestBeans,
    FindThing,
    GrowStronger,
}

/// <summary>One step of a task: talk with someone, who then says something of his own, beat a number of monsters, or do something else.</summary>
internal sealed record TaskStep(string Name, string Hint, int Map, int Npc = -1, string Says = "", int Mob = -1, int Count = 0, Deed Deed = Deed.None);

internal sealed record TaskDefinition(int Id, string Name, string Detail, int Power, int Gold, TaskStep[] Steps);

/// <summary>
/// The tasks, one after the other. Clients know the first four by their numbers: they point at what has to be done and show the
/// game piece by piece. Below 12 there are no clans, below 14 no challenges.
/// </summary>
internal static class Tasks
{
    /// <summary>What whoever has had his lessons does next.</summary>
    public const int FirstInVillage = 14;

    public static readonly TaskDefinition[] Table =
    [
        new(0, "Đường về nhà", "Nhà sàn ở ngay trước mặt. Cứ đi theo bàn tay chỉ đường.", 20, 0,
        [
            new("Đi về phía nhà", "Nhấn vào chỗ bàn tay chỉ, bạn sẽ đi tới đó.", Maps.Yard, Deed: Deed.GoToGate),
            new("Vào nhà", "Nhấn vào tên ngôi nhà để bước vào.", Maps.Home, Deed: Deed.EnterMap),
            new("Gặp Đại Ca Mun", "Nhấn hai lần vào Đại Ca Mun để nói chuyện.", Maps.Home, Npc: Npcs.BigBrother,
                Says: "Về rồi à! Anh để phần em mấy cái bánh chưng trong rương kia. Mở ra lấy đi."),
            new("Lấy bánh trong rương", "Mở rương, chọn bánh rồi lấy ra. Đồ chưa dùng tới thì cất vào đó.", Maps.Home, Npc: Npcs.Chest, Deed: Deed.EmptyChest),
            new("Hái đan sen", "Nhấn vào Cây Đan để hái hạt. Cây kết hạt cả khi bạn đi vắng.", Maps.Home, Npc: Npcs.BeanTree, Deed: Deed.HarvestBeans),
            new("Khoe với Đại Ca Mun", "Đan sen trong tay, nói với Đại Ca Mun một tiếng.", Maps.Home, Npc: Npcs.BigBrother,
                Says: "Hái khéo đấy. Mệt thì nhai một hạt. Giờ ra bãi tre sau nhà khởi động đi!"),
        ]),
        new(1, "Khởi động", "Măng mọc dày quá, dọn bớt cho thoáng.", 40, 100,
        [
            new("Hạ măng tinh nghịch", "Ra bãi tre theo mũi tên, nhấn hai lần vào cây măng để đánh.", Maps.Grove, Mob: 1, Count: 3),
            new("Báo cho Đại Ca Mun", "Về nhà kể cho Đại Ca Mun nghe.", Maps.Home, Npc: Npcs.BigBrother,
                Says: "Nghe tiếng là biết đánh trúng rồi! Nhưng mà cây sáo của Tẹo bị mấy cây măng giấu mất. Em tìm giúp nó nhé."),
        ]),
        new(2, "Cây sáo trúc", "Cây măng nào đó đang giữ cây sáo của Mục Đồng Tẹo. Nhấn Bản đồ, chọn bãi tre, bạn sẽ tự đi tới đó.", 60, 200,
        [
            new("Tìm cây sáo", "Hạ măng ở bãi tre, sáo rơi ra thì nhặt lấy.", Maps.Grove, Deed: Deed.FindThing),
        ]),
        new(3, "Mỗi ngày một khỏe", "Đánh măng thì được linh lực. Dùng linh lực để khỏe hơn.", 80, 300,
        [
            new("Tăng một chỉ số", "Mở Kỹ năng, chọn một chỉ số có dấu cộng và tăng lên.", -1, Deed: Deed.GrowStronger),
        ]),
        new(FirstInVillage, "Sương trên bờ tre", "Cụ Trúc nhờ bạn dẹp mấy cây măng quậy phá quanh làng.", 200, 500,
        [
            new("Gặp Cụ Trúc", "Về làng gặp Cụ Trúc: cụ đứng giữa làng, cạnh cây đa.", Maps.Village, Npc: 0,
                Says: "Con đến đúng lúc lắm! Mấy cây măng ngoài Đồng Sen cứ vào làng quậy phá. Con cứ đi về bên phải, gặp bậc cao thì nhảy, rồi dạy cho năm cây một bài học nhé."),
            new("Hạ măng tinh nghịch", "Măng mọc ở Đồng Sen, bên phải làng.", Maps.LotusField, Mob: 1, Count: 5),
            new("Báo tin cho Cụ Trúc", "Về làng kể lại cho Cụ Trúc.", Maps.Village, Npc: 0,
                Says: "Làng yên rồi, con giỏi lắm! À, lũ ếch ở Đồng Sen đang ăn hết sen non của Cô Sen. Con ra ao giúp cô ấy một tay nhé."),
        ]),
        new(15, "Bữa trưa của Cô Sen", "Ếch ăn hết sen non. Cô Sen buồn lắm.", 600, 1_200,
        [
            new("Hạ ếch ôm sen", "Ếch ngồi quanh ao ở Đồng Sen.", Maps.LotusField, Mob: 2, Count: 8),
            new("Gặp Cô Sen", "Cô Sen bán hàng đầu làng.", Maps.Village, Npc: 1,
                Says: "Ao lại xanh rồi, cô cảm ơn con! Bác Rèn đang than hết vỏ ốc mài dao. Con lên Thung Lũng Đá Vôi tìm giúp bác ấy nhé."),
        ]),
        new(16, "Đá trong giày", "Ốc cõng núi chặn mất lối lên thung lũng.", 2_500, 4_000,
        [
            new("Hạ ốc cõng núi", "Ốc bò trong Thung Lũng Đá Vôi.", Maps.StoneValley, Mob: 4, Count: 10),
            new("Gặp Bác Rèn", "Bác Rèn đợi vỏ ốc trong làng.", Maps.Village, Npc: 2,
                Says: "Vỏ đẹp quá, dao của bác lại sắc rồi! Mà cháu có thấy lũ hổ giấy trên đó không? Hạ vài con rồi lên hỏi Sư Phù xem ai gấp ra chúng."),
        ]),
        new(17, "Con hổ bằng giấy", "Ai đó gấp hổ giấy rồi thổi hồn vào.", 8_000, 9_000,
        [
            new("Hạ hổ giấy", "Hổ rình trong Thung Lũng Đá Vôi.", Maps.StoneValley, Mob: 5, Count: 12),
            new("Hỏi Sư Phù", "Sư Phù ở Cao Nguyên Lá Phong.", Maps.MapleHighland, Npc: 8,
                Says: "Giấy này là giấy lồng đèn. Có kẻ trộm giấc mơ của rồng để thổi hồn cho nó. Con xuống Bến Lồng Đèn, đèn nào biết cười thì đánh."),
        ]),
        new(18, "Đêm ở Bến Lồng Đèn", "Đèn ma trà trộn giữa những chiếc đèn thật.", 20_000, 20_000,
        [
            new("Hạ đèn ma", "Đèn ma bay dọc Bến Lồng Đèn.", Maps.LanternQuay, Mob: 6, Count: 15),
            new("Gặp Lam Long", "Lam Long treo đèn ở bến.", Maps.LanternQuay, Npc: 14,
                Says: "Bến sáng lại rồi, cảm ơn bạn! Đèn kể rằng Chúa tể mây giữ giấc mơ của rồng trong Hang Mây Sấm. Rủ thêm bạn bè rồi hãy vào nhé."),
        ]),
        new(19, "Giấc mơ của rồng", "Chúa tể mây giữ giấc mơ bị đánh cắp.", 200_000, 200_000,
        [
            new("Hạ Chúa tể mây", "Nó ngủ trong Hang Mây Sấm.", Maps.ThunderCave, Mob: Mobs.CloudLord, Count: 1),
            new("Báo tin cho Cụ Trúc", "Cả làng đang đợi bạn.", Maps.Village, Npc: 0,
                Says: "Con nghe không? Rồng đang ngủ ngon, sương cũng thơm hơn. Cả thung lũng mang ơn con."),
        ]),
    ];

    public static TaskDefinition? Find(int id) => Array.Find(Table, t => t.Id == id);

    /// <summary>Null after the last one.</summary>
    public static TaskDefinition? After(TaskDefinition task) => Array.IndexOf(Table, task) is var place && place + 1 < Table.Length ? Table[place + 1] : null;
}
