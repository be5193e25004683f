namespace Vantora.Net;

/// <summary>Words by which client and server understand each other where the protocol has no numbers for it.</summary>
internal static class ServerWords
{
    /// <summary>Lists of skills: behind the keys, on the display, and the one in hand.</summary>
    public const string KeySlots = "KSkill", ScreenSlots = "OSkill", CurrentSkill = "CSkill";

    /// <summary>What a map says about its weather stands behind it.</summary>
    public const string Weather = "beff";

    /// <summary>Questions that players ask by saying them.</summary>
    public const string AboutPet = "ttdt", AboutEffects = "checktime";

    /// <summary>Destinations that aren't called as their maps; the map that was left stands behind the last one.</summary>
    public const string Home = "Về nhà", Stage = "Trạm tàu vũ trụ", Back = "Về chỗ cũ: ";

    /// <summary>The player isn't let in: there his way ends.</summary>
    public const string NotYet = "Bạn chưa thể đến khu vực này";
}
