namespace Vantora.Core.Settings;

/// <summary>Settings that exist once for both clients. Those without a record of their own are kept in the first client's list.</summary>
internal sealed class SharedSettings(RecordStore records)
{
    /// <summary>0 lets the window's size decide; 1 to 4 hold from the next start on.</summary>
    public Amount<int> ZoomLevel { get; } = new Amount<int>("Thu phóng", start: 0, least: 0, most: 4).InByte(records, "customZoomLevel");

    /// <summary>The window is small from the next start on.</summary>
    public Switch SmallWindow { get; } = new Switch("Cửa sổ nhỏ").InByte(records, "levelScreenKN");

    /// <summary>A <see cref="GemConsent"/>.</summary>
    public Amount<int> GemsForRevival { get; } = new Amount<int>("", start: 0, least: 0, most: (int)GemConsent.Refused).InByte(records, "gemsForRevival");
    public Switch StartSound { get; } = new Switch("Âm Thanh Khởi Động", isOn: true).InByte(records, "isSoundStartGame");

    /// <summary>Frames a second that are painted at most.</summary>
    public Amount<int> TargetFps { get; } = new("FPS", start: 60, least: 30, most: 60);

    /// <summary>How many times 50 ticks a second the game runs. Anything beyond the limits would leave it frozen or unplayable.</summary>
    public Amount<float> GameSpeed { get; } = new("Tốc độ game", start: 1.5f, least: 0.5f, most: 3);

    /// <summary>How servers write numbers whose width depends on them.</summary>
    public Amount<int> ReadType { get; } = new("", start: 2, least: int.MinValue, most: int.MaxValue) { Otherwise = 0 };

    /// <summary>Pictures from the server arrive in disguise.</summary>
    public Switch DisguisedPictures { get; } = new("");

    /// <summary>The bag is shown as a grid instead of rows.</summary>
    public Switch GridBag { get; } = new("Hành trang lưới", isOn: true);
    public Switch DebugLog { get; } = new("Debug");

    /// <summary>Means something on phones only; kept because stored settings carry it.</summary>
    public Switch HideNotch { get; } = new("Ẩn tai thỏ");

    /// <summary>Guests have no password of their own; servers expect this one.</summary>
    public string GuestPassword { get; } = "a";

    /// <summary>Stands in place of the password when the account's name is the address of a server.</summary>
    public string AddressWord { get; } = "cong";

    /// <summary>The stored list of servers is mixed with it.</summary>
    public string ServerListKey { get; } = "v";
}
