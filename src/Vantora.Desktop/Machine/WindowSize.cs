using Vantora.Core.Settings;

namespace Vantora.Desktop;

/// <summary>How large the window opens, by what the player chose in an earlier run.</summary>
internal static class WindowSize
{
    public static (int Width, int Height) From(SharedSettings settings) => (settings.ZoomLevel.Value, settings.SmallWindow.IsOn) switch
    {
        // Lists need this many canvas units, however large each of them is drawn.
        (var zoom and >= 3 and <= 4, _) => (512 * zoom, 300 * zoom),
        (_, true) => (720, 320),
        _ => (1024, 600),
    };
}
