using System.Globalization;

namespace Vantora.Core;

/// <summary>Settings that exist once for both clients.</summary>
internal sealed class SharedSettings
{
    public const double DefaultGameSpeed = 1.5;
    private const int LowestFps = 30;
    private const int HighestFps = 60;
    private double _gameSpeed = DefaultGameSpeed;

    /// <summary>How many times 50 ticks a second the game runs, 0.5 to 3; anything else would leave it frozen or unplayable.</summary>
    public double GameSpeed
    {
        get => _gameSpeed;
        set => _gameSpeed = value is >= 0.5 and <= 3 ? value : DefaultGameSpeed;
    }

    /// <summary>Frames a second that are painted at most.</summary>
    public int TargetFps { get; private set; } = HighestFps;

    /// <summary>1 to 4 for a fixed zoom level from the next start on, 0 to let the window's size decide.</summary>
    public int CustomZoomLevel { get; set; }

    public NumberWidth NumberWidth { get; } = new();

    /// <summary>Pictures from the server arrive in disguise.</summary>
    public bool IsImageTransform { get; set; }

    /// <summary>The bag is shown as a grid instead of rows.</summary>
    public bool IsGridInven { get; set; } = true;
    public bool IsSoundStartGame { get; set; } = true;
    public bool IsDebugLog { get; set; }

    /// <summary>Guests have no password of their own; servers expect this one.</summary>
    public string GuestPassword { get; init; } = "a";

    /// <summary>The stored list of servers is mixed with it.</summary>
    public string ServerListKey { get; init; } = "v";

    /// <summary>Means something on phones only; kept because stored settings and settings codes carry it.</summary>
    public bool HideNotch { get; set; }

    /// <summary>Takes what the player typed; the highest rate when it is no number or out of range.</summary>
    public void SetTargetFps(string text) =>
        TargetFps = int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int fps) && fps is >= LowestFps and <= HighestFps ? fps : HighestFps;
}
