using System.Globalization;
using Vantora.Benchmarks;
using Vantora.Desktop;

// Runs the named measurements, or all of them. Each prints what it found and fails when it is over its limit.
var all = new Dictionary<string, Func<bool>>
{
    ["frame"] = CrowdedFrame.Run,
    ["map"] = CrowdedMap.Run,
    ["overlay"] = OverWorld.Run,
    ["robots"] = Robots.Run,
    ["panel"] = OpenPanel.Run,
    ["messages"] = MessageFlood.Run,
    ["skeletons"] = SkeletonCrowd.Run,
    ["start"] = Start.Run,
};

if (args is ["--start", var clients, var port])
    return Start.RunProgram(int.Parse(clients, CultureInfo.InvariantCulture), int.Parse(port, CultureInfo.InvariantCulture));

var chosen = args.Length == 0 ? [.. all.Keys] : args;
if (chosen.FirstOrDefault(name => !all.ContainsKey(name)) is { } unknown)
{
    Console.Error.WriteLine($"No measurement is called {unknown}: {string.Join(", ", all.Keys)}");
    return 2;
}

if (chosen.Any(name => name is "frame" or "panel" or "start") && Display.FindTrouble() is { } trouble)
{
    Console.Error.WriteLine(trouble);
    return 2;
}

bool isGood = true;
foreach (string name in chosen)
    isGood &= all[name]();
return isGood ? 0 : 1;
