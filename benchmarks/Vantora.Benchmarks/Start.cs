using System.Diagnostics;
using System.Globalization;
using Raylib_cs;
using Vantora.Client;
using Vantora.Desktop;
using Vantora.LocalServer;

namespace Vantora.Benchmarks;

/// <summary>
/// Time from the start of the process to the first painted frame, and memory in the end: of the library's bare window, of one
/// client on its first screen, and of two that stand in the village. Each is a process of its own, and they take turns, so that
/// whatever else the machine does meets them alike.
/// </summary>
internal static class Start
{
    private const int Rounds = 5;
    private const int Frames = 120;

    /// <summary>A way into the village that takes so many frames ends nowhere.</summary>
    private const int LongestWay = 60 * 120;

    /// <summary>By the number of clients, as multiples of the bare window.</summary>
    private static readonly (string Name, double LongestStart, double MostMemory)[] Limits =
    [
        ("one client", 2.2, 1.5),
        ("two clients in the village", 2.2, 2.3),
    ];

    public static bool Run()
    {
        var runs = new (double Start, double Memory)[Limits.Length + 1, Rounds];
        for (int round = 0; round < Rounds; round++)
        {
            for (int clients = 0; clients <= Limits.Length; clients++)
                runs[clients, round] = Measure(clients);
        }

        bool isGood = true;
        double bareStart = Least(0, run => run.Start), bareMemory = Least(0, run => run.Memory);
        Console.WriteLine($"Start, bare window: first frame after {bareStart:0} ms, {bareMemory:0} MB");
        for (int clients = 1; clients <= Limits.Length; clients++)
        {
            var (name, longestStart, mostMemory) = Limits[clients - 1];
            double start = Least(clients, run => run.Start), memory = Least(clients, run => run.Memory);
            double slower = start / bareStart, larger = memory / bareMemory;
            Console.WriteLine($"Start, {name}: first frame after {start:0} ms ({slower:0.00} times the bare window, limit {longestStart}), {memory:0} MB ({larger:0.00} times, limit {mostMemory})");
            isGood &= slower <= longestStart && larger <= mostMemory;
        }

        return isGood;

        double Least(int clients, Func<(double Start, double Memory), double> figure) => Enumerable.Range(0, Rounds).Min(round => figure(runs[clients, round]));
    }

    /// <summary>The measured process. It prints the milliseconds to the first frame and the megabytes at its end.</summary>
    public static int RunProgram(int clients, int port)
    {
        var (start, memory) = clients == 0 ? RunBareWindow() : RunGame(clients, port);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{start:0} {memory:0}"));
        return 0;
    }

    private static (double Start, double Memory) RunBareWindow()
    {
        double start = 0;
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

        return (start, Memory);
    }

    private static (double Start, double Memory) RunGame(int clients, int port)
    {
        string records = Directory.CreateTempSubdirectory("vantora-benchmark-").FullName;
        using var machine = new DesktopMachine(records, _ => { });
        machine.OpenWindow(_ => (1024, 600));
        var app = new App(machine, $"Làng:127.0.0.1:{port}:0,0,0");
        double start = 0, memory = 0;
        int frame = 0, restFrames = 0;
        machine.Run(
            () =>
            {
                if (frame == 1)
                    start = SinceStart();
                if (frame == 1 && clients == 2)
                    app.ShowSecond();
                app.Update();
                bool isThere = clients == 1 || (frame > 0 && Lead(app.First, "MotNguoi") & Lead(app.Second!, "HaiNguoi"));
                restFrames += isThere ? 1 : 0;
                if (++frame != LongestWay && restFrames != Frames)
                    return;
                memory = Memory;   // before the window takes its pictures with it
                machine.Quit();
            },
            app.Paint,
            () => 60,
            app.Close);
        Directory.Delete(records, recursive: true);
        return (restFrames == Frames ? start : double.PositiveInfinity, memory);
    }

    /// <summary>One step of a new guest's way into the village; true when he is there.</summary>
    private static bool Lead(GameClient client, string name)
    {
        if (client.Canvas.CurrentScreen == client.WorldScreen)
            return !client.Canvas.IsLoadingMap;
        if (client.Download.IsNeeded)
        {
            if (!client.Download.IsRunning)
                client.Download.Start();
        }
        else if (client.Canvas.CurrentScreen == client.Front.Connect && client.MainConnection.IsConnected && !client.Canvas.Waiting.IsShown)
        {
            client.SignIn.StartAsGuest();
        }
        else if (client.Canvas.CurrentScreen == client.Front.Creation && !client.Canvas.Waiting.IsShown)
        {
            client.Canvas.Waiting.Show();
            client.Requests.SendCreateChar(name, 0, 127);
        }
        else if (client.Canvas.CurrentScreen == client.Front.Servers)
        {
            client.Servers.Choose(0);
            client.Front.Connect.ConnectAnew();
        }

        return false;
    }

    private static (double Start, double Memory) Measure(int clients)
    {
        using var server = LocalGameServer.Start(new() { Port = 0 });
        var program = new ProcessStartInfo(Environment.ProcessPath!, ["--start", $"{clients}", $"{server.Port}"])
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

    private static double Memory => Environment.WorkingSet / 1e6;

    private static double SinceStart() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
}
