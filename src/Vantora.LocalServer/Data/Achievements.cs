using Vantora.LocalServer.Accounts;

namespace Vantora.LocalServer.Data;

/// <summary>Something to be proud of, with rubies for whoever has done it.</summary>
internal sealed record Achievement(string Title, string Text, int Rubies, Func<CharacterRecord, bool> IsDone);

internal static class Achievements
{
    public static readonly Achievement[] Table =
    [
        new("Người làm vườn", "Hạ 20 măng tinh nghịch", 5, c => Beaten(c, 1) >= 20),
        new("Bạn của ao sen", "Hạ 50 ếch ôm sen", 10, c => Beaten(c, 2) >= 50),
        new("Xé giấy", "Hạ 100 hổ giấy", 20, c => Beaten(c, 5) >= 100),
        new("Tắt đèn đi ngủ thôi", "Hạ 100 đèn ma", 30, c => Beaten(c, 6) >= 100),
        new("Trả lại giấc mơ", "Hạ Chúa tể mây", 100, c => Beaten(c, Mobs.CloudLord) >= 1),
        new("Võ sĩ", "Đạt cảnh giới Võ sĩ", 10, c => Levels.Of(c.Power) >= 3),
        new("Tông sư", "Đạt cảnh giới Tông sư", 50, c => Levels.Of(c.Power) >= 6),
        new("Phú ông", "Có một triệu vàng", 20, c => c.Gold >= 1_000_000),
        new("Tủ áo đầy", "Mặc đủ áo, quần, găng, giày và ngọc bội", 10, c => c.Body.Take(5).All(i => i is not null)),
    ];

    private static int Beaten(CharacterRecord character, int mob) => character.Beaten.GetValueOrDefault(mob);
}
