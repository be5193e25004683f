using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vantora.Desktop;

/// <summary>Opens the window and puts it where all of it can be seen.</summary>
internal static unsafe partial class GameWindow
{
    /// <summary>Left free on the screen for the window's title and the system's bar, in the system's units.</summary>
    private const int BarHeight = 80;

    /// <summary>What the library says before it crashes: no OpenGL at all, none of version 3.3, no fitting pixels, no window.</summary>
    private static readonly string[] FatalWords = ["Error: 65542", "Error: 65543", "Error: 65545", "Failed to initialize"];

    /// <summary>Pixels along each unit in which the library counts: 2 on the fine screen of a Mac, 1 everywhere else.</summary>
    public static int PixelsPerUnit => OperatingSystem.IsMacOS() ? Math.Max(1, Raylib.GetRenderWidth() / Raylib.GetScreenWidth()) : 1;

    /// <param name="sizeAt">The wanted size of the window's inside in pixels, by how much larger than usual the system draws everything.</param>
    public static void Open(Func<float, (int Width, int Height)> sizeAt)
    {
        // glibc keeps freed memory for reuse once a large block was freed; software OpenGL then switches textures 30 times faster.
        NativeMemory.Free(NativeMemory.Alloc(16 << 20));
        // The library gives each key to an input method like Unikey and to the game at once, so that neither gets whole words.
        if (OperatingSystem.IsLinux())
            _ = SetVariable("XMODIFIERS", "@im=none", overwrite: 1);
        var (width, height) = sizeAt(1);
        Raylib.SetConfigFlags(ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow | (OperatingSystem.IsMacOS() ? ConfigFlags.HighDpiWindow : 0));
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&EndWithoutGraphics);
        Raylib.InitWindow(width, height, "Vantora");
        Raylib.SetTraceLogCallback(null);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.SetExitKey(KeyboardKey.Null);
        Place(sizeAt);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
    }

    private static void Place(Func<float, (int Width, int Height)> sizeAt)
    {
        int monitor = Raylib.GetCurrentMonitor(), screenWidth = Raylib.GetMonitorWidth(monitor), screenHeight = Raylib.GetMonitorHeight(monitor);
        float scale = Raylib.GetWindowScaleDPI().X;
        var (width, height) = sizeAt(scale);
        width = Math.Min(width / PixelsPerUnit, screenWidth);
        height = Math.Min(height / PixelsPerUnit, screenHeight - (int)(BarHeight * scale / PixelsPerUnit));
        if (width == Raylib.GetScreenWidth() && height == Raylib.GetScreenHeight())
            return;
        var corner = Raylib.GetMonitorPosition(monitor) + new Vector2((screenWidth - width) / 2, (screenHeight - height) / 2);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
        for (int i = 0; i < 50 && Raylib.GetScreenHeight() != height; i++)
        {
            Thread.Sleep(2); // the system answers with the size it has set
            Raylib.PollInputEvents();
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void EndWithoutGraphics(int level, sbyte* text, sbyte* values)
    {
        string line = Logging.GetLogMessage((nint)text, (nint)values);
        if (!Array.Exists(FatalWords, word => line.Contains(word, StringComparison.Ordinal)))
            return;
        Caller.Complain("Máy này không có OpenGL 3.3, nên trò chơi không mở được cửa sổ. Hãy cài trình điều khiển mới nhất cho card màn hình; máy ảo và màn hình từ xa có thể không dùng được.");
        Environment.Exit(1);
    }

    /// <summary>Other than the runtime's own way, this reaches the library, and no program that the game starts.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    [DefaultDllImportSearchPaths(DllImportSearchPath.SafeDirectories)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
