using Vantora.LocalServer.Accounts;

namespace Vantora.LocalServer.Data;

/// <summary>What a new character finds in his bag: something of every sort, so that there is a lot to look at, to wear and to try.</summary>
internal static class StarterGoods
{
    /// <summary>Clothes of each people, the better the later: tops, with the trousers one number further.</summary>
    private static readonly int[][] Clothes = [[12, 14, 16], [46, 48, 50], [52, 54, 56]];

    public static OwnedItem[] For(int race) =>
    [
        new(Items.LotusSeed, 10),
        new(27, 5),
        new(18),
        new(29),
        new(21),
        new(24),
        new(26),
        new(Clothes[race][0]) { StarSlots = 4, StarsLit = 2 },
        new(Clothes[race][0] + 1, UpgradeLevel: 1),
        new(19, UpgradeLevel: 3) { StarSlots = 7, StarsLit = 5 },
        new(22, UpgradeLevel: 4),
        new(Clothes[race][1], UpgradeLevel: 6),
        new(Clothes[race][1] + 1, UpgradeLevel: 7) { StarSlots = 3, StarsLit = 3 },
        new(20, UpgradeLevel: 9),
        new(25, UpgradeLevel: 10),
        new(Clothes[race][2], UpgradeLevel: 12) { StarSlots = 8, StarsLit = 8 },
        new(Clothes[race][2] + 1, UpgradeLevel: 14),
        new(31, 1_250),
        new(32, 340),
        new(28, 4),
    ];
}
