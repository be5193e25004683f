using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Vantora.Tests.Fixtures;

/// <summary>The test runner reports its results on the standard output: a line of the graphics library between them loses some.</summary>
internal static class QuietLibrary
{
    [ModuleInitializer]
    internal static void Silence() => Raylib.SetTraceLogLevel(TraceLogLevel.None);
}
