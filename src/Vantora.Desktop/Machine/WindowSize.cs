using Vantora.Core;

namespace Vantora.Desktop;

/// <summary>How large the window opens, by what the player chose in an earlier run.</summary>
internal static class WindowSize
{
    public static (int Width, int Height) From(RecordStore records) => (records.LoadByte(BaseSettings.ZoomRecord), records.LoadByte(BaseSettings.WindowRecord)) switch
    {
        // Lists need this many canvas units, however large each of them is drawn.
        (var zoom and >= 3 and <= 4, _) => (512 * zoom, 300 * zoom),
        (_, 1) => (720, 320),
        _ => (1024, 600),
    };
}
