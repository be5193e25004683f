namespace Vantora.Data;

/// <summary>Items that client and server know by their number.</summary>
internal static class KnownItems
{
    public const int GoldBar = 457;

    /// <summary>Opening a capsule leads to a list of maps.</summary>
    public const int Capsule = 193, SpecialCapsule = 194;

    /// <summary>Gems that grow in the cave: each kind young, grown and old.</summary>
    public const int FirstCaveGem = 1500, LastCaveGem = 1541, CaveGemAges = 3;
}
