using System.Runtime.InteropServices;

namespace Vantora.Desktop;

/// <summary>Asks for a screen before the library does, which would crash without one.</summary>
internal static unsafe class Display
{
    /// <summary>What keeps a window from opening, in one line; null when nothing does.</summary>
    public static string? FindTrouble()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        if (!NativeLibrary.TryLoad("libX11.so.6", out nint library))
            return "Thiếu thư viện libX11. Trên Debian và Ubuntu, hãy cài gói libx11-6.";
        var open = (delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(library, "XOpenDisplay");
        // The connection stays open: a virtual screen starts anew when its last one ends, and would refuse the window's.
        return open(null) == 0 ? "Không có màn hình để mở cửa sổ. Trên Debian và Ubuntu, gói xvfb tạo được màn hình ảo." : null;
    }
}
