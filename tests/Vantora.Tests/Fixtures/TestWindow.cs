using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using Raylib_cs;
using Vantora.Desktop;

namespace Vantora.Tests.Fixtures;

/// <summary>Runs where a window can open. The command ./test sees to that.</summary>
public sealed class WindowFactAttribute : FactAttribute
{
    private static readonly string? Trouble = Display.FindTrouble();

    public WindowFactAttribute([CallerFilePath] string? file = null, [CallerLineNumber] int line = -1)
        : base(file, line) => Skip = Trouble;
}

/// <summary>One hidden window for all tests of a class. The graphics library belongs to the thread that opened it.</summary>
public sealed class TestWindow : IDisposable
{
    private readonly BlockingCollection<Action<RaylibGraphics>> _work = [];
    private readonly Thread _thread;

    public TestWindow()
    {
        _thread = new Thread(Serve) { IsBackground = true };
        _thread.Start();
    }

    internal void Run(Action<RaylibGraphics> test)
    {
        ExceptionDispatchInfo? failure = null;
        using var done = new ManualResetEventSlim();
        _work.Add(graphics =>
        {
            try
            {
                test(graphics);
            }
            catch (Exception e)
            {
                failure = ExceptionDispatchInfo.Capture(e);
            }

            done.Set();
        });
        done.Wait();
        failure?.Throw();
    }

    public void Dispose()
    {
        _work.CompleteAdding();
        _thread.Join();
        _work.Dispose();
    }

    private void Serve()
    {
        RaylibGraphics? graphics = null;
        foreach (var test in _work.GetConsumingEnumerable())
            test(graphics ??= Open());
        if (graphics is not null)
            Raylib.CloseWindow();
    }

    private static RaylibGraphics Open()
    {
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        Raylib.InitWindow(64, 64, "test");
        return new RaylibGraphics();
    }
}
