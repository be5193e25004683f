using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using System.Text;

namespace Vantora.Desktop;

/// <summary>
/// Whoever started the program: at a console, or with a click. A program for Windows has no console of its own, so it speaks on
/// its caller's, and without one in a box.
/// </summary>
internal static partial class Caller
{
    private const int ParentProcess = -1;
    private const int ErrorOutput = -12;
    private const uint ErrorSign = 0x10;
    private const uint InformationSign = 0x40;

    public static void Attach()
    {
        if (!OperatingSystem.IsWindows())
            return;
        AttachConsole(ParentProcess);
        if (HasConsole())
            Console.OutputEncoding = Encoding.UTF8;
    }

    /// <summary>The game begins: whoever closes the console from now on doesn't mean the game, which Windows would end without saving.</summary>
    public static void Leave()
    {
        if (!OperatingSystem.IsWindows())
            return;
        bool isFile = Console.IsErrorRedirected;
        FreeConsole();
        if (!isFile)
            SetStdHandle(ErrorOutput, 0);
    }

    public static void Tell(string text)
    {
        if (OperatingSystem.IsWindows() && !HasConsole())
            MessageBox(0, text, "Vantora", InformationSign);
        else
            Console.WriteLine(text);
    }

    /// <summary>Says why the program ends.</summary>
    public static void Complain(string text)
    {
        if (OperatingSystem.IsWindows() && !HasConsole())
            MessageBox(0, text, "Vantora", ErrorSign);
        else
            Console.Error.WriteLine(text);
    }

    /// <summary>There is a console, or a file or another program in its place.</summary>
    [SupportedOSPlatform("windows")]
    private static bool HasConsole() => GetStdHandle(ErrorOutput) is not (0 or -1);

    [SupportedOSPlatform("windows")]
    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [SupportedOSPlatform("windows")]
    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool FreeConsole();

    [SupportedOSPlatform("windows")]
    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int number);

    [SupportedOSPlatform("windows")]
    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool SetStdHandle(int number, nint handle);

    [SupportedOSPlatform("windows")]
    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
