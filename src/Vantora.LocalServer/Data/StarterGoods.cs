using Vantora.LocalServer.Accounts;

namespace Vantora.LocalServer.Data;

/// <summary>What a new character finds in his bag: provisions, something to put on at once, and clothes to grow into.</summary>
internal static class StarterGoods
{
    /// <summary>The first better clothes of each people: the top, with the trousers one number further.</summary>
    private static readonly int[] Clothes = [12, 46, 52];

    public static OwnedItem[] For(int race) =>
    [
        new(Items.LotusSeed, 10),
        new(Items.RiceCake, 5),
        new(18),
        new(21),
        new(Items.HomeLantern),
        new(Clothes[race]),
        new(Clothes[race] + 1),
    ];
}
