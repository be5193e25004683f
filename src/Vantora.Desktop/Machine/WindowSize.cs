using Vantora.Core.Settings;

namespace Vantora.Desktop;

/// <summary>How large the window opens, by what the player chose in an earlier run.</summary>
internal static class WindowSize
{
    /// <param name="settings">The player's choices.</param>
    /// <param name="scale">How much larger than usual the player's system draws everything.</param>
    public static (int Width, int Height) From(SharedSettings settings, float scale) => (settings.ZoomLevel.Value, settings.SmallWindow.IsOn) switch
    {
        // Lists need this many canvas units, however large each of them is drawn.
        (var zoom and >= 3 and <= 4, _) => (512 * zoom, 300 * zoom),
        (_, true) => (720 * WholeSteps(scale), 320 * WholeSteps(scale)),
        _ => ((int)(1024 * scale), (int)(600 * scale)),
    };

    /// <summary>The smallest canvas is magnified by whole numbers alone; in a window between two of them letters would be tiny.</summary>
    private static int WholeSteps(float scale) => Math.Max(1, (int)(scale + 0.5f));
}
