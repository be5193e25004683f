using System.Diagnostics;
using System.Globalization;
using Raylib_cs;
using Vantora.Client;
using Vantora.Desktop;

namespace Vantora.Benchmarks;

/// <summary>
/// Time from the start of the process to the first painted frame, and memory after two seconds: with one and two idle clients,
/// and of the library's window alone. Each is a process of its own.
/// </summary>
internal static class Start
{
    private const int Rounds = 5;
    private const int Frames = 120;

    /// <summary>By the number of clients; none stands for the bare window.</summary>
    private static readonly (string Name, double LongestStart, double MostMemory)[] Limits =
    [
        ("bare window", double.PositiveInfinity, double.PositiveInfinity),
        ("one client", 600, 170),
        ("two clients", 600, 200),
    ];

    public static bool Run()
    {
        bool isGood = true;
        double bareStart = 0, bareMemory = 0;
        for (int clients = 0; clients < Limits.Length; clients++)
        {
            var runs = Enumerable.Range(0, Rounds).Select(_ => Measure(clients)).ToArray();
            double start = runs.Select(run => run.Start).Order().ElementAt(Rounds / 2), memory = runs.Select(run => run.Memory).Order().ElementAt(Rounds / 2);
            if (clients == 0)
                (bareStart, bareMemory) = (start, memory);
            var (name, longestStart, mostMemory) = Limits[clients];
            Console.WriteLine(clients == 0
                ? $"Start, {name}: first frame after {start:0} ms, {memory:0} MB"
                : $"Start, {name}: first frame after {start:0} ms ({start / bareStart:0.00} times the bare window, limit {longestStart} ms), {memory:0} MB ({memory / bareMemory:0.00} times, limit {mostMemory} MB)");
            isGood &= start <= longestStart && memory <= mostMemory;
        }

        return isGood;
    }

    /// <summary>The measured process. It prints the milliseconds to the first frame and the megabytes at its end.</summary>
    public static int RunProgram(int clients)
    {
        double start = 0;
        if (clients == 0)
        {
            Raylib.SetTraceLogLevel(TraceLogLevel.Error);
            Raylib.InitWindow(1024, 600, "bare");
            Raylib.SetTargetFPS(60);
            for (int frame = 0; frame < Frames; frame++)
            {
                Raylib.BeginDrawing();
                Raylib.ClearBackground(Color.Black);
                Raylib.EndDrawing();
                if (frame == 0)
                    start = SinceStart();
            }
        }
        else
        {
            string records = Directory.CreateTempSubdirectory("vantora-benchmark-").FullName;
            using var machine = new DesktopMachine(records, Console.Error.WriteLine);
            machine.OpenWindow(_ => (1024, 600));
            var app = new App(machine);
            int frame = 0;
            machine.Run(
                () =>
                {
                    if (frame == 1)
                        start = SinceStart();
                    if (frame == 1 && clients == 2)
                        app.ShowSecond();
                    app.RunFrame();
                    if (++frame == Frames)
                        machine.Quit();
                },
                () => 60,
                app.Close);
            Directory.Delete(records, recursive: true);
        }

        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{start:0} {Environment.WorkingSet / 1e6:0}"));
        return 0;
    }

    private static (double Start, double Memory) Measure(int clients)
    {
        var program = new ProcessStartInfo(Environment.ProcessPath!, ["--start", clients.ToString(CultureInfo.InvariantCulture)])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet")
            program.ArgumentList.Insert(0, typeof(Start).Assembly.Location);
        using var process = Process.Start(program)!;
        process.ErrorDataReceived += (_, _) => { };
        process.BeginErrorReadLine();
        string[] figures = process.StandardOutput.ReadToEnd().Split(' ');
        return (double.Parse(figures[0], CultureInfo.InvariantCulture), double.Parse(figures[1], CultureInfo.InvariantCulture));
    }

    private static double SinceStart() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
}
