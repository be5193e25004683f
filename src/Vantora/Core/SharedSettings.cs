using Vantora.Net;

namespace Vantora.Core;

/// <summary>Settings that exist once for both clients.</summary>
internal sealed class SharedSettings
{
    public const double DefaultGameSpeed = 1.5;

    /// <summary>How many times 50 ticks a second the game runs.</summary>
    public double GameSpeed { get; set; } = DefaultGameSpeed;

    /// <summary>Frames a second that are painted at most.</summary>
    public int TargetFps { get; set; } = 60;

    /// <summary>1 to 4 for a fixed zoom level from the next start on, 0 to let the window's size decide.</summary>
    public int CustomZoomLevel { get; set; }

    public NumberWidth NumberWidth { get; } = new();

    /// <summary>Pictures from the server arrive in disguise.</summary>
    public bool IsImageTransform { get; set; }
}
