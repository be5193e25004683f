using Vantora.Client;
using Vantora.Core;
using Vantora.Core.Settings;
using Vantora.Desktop;

var options = Options.Parse(args, out string? error);
if (options is null)
{
    Console.Error.WriteLine(error);
    return 2;
}

if (options.ShowHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}

string dataFolder = options.DataFolder ?? PlayersFolder.Records;
if ((PlayersFolder.FindTrouble(PlayersFolder.Location) ?? PlayersFolder.FindTrouble(dataFolder)) is { } unusable)
{
    Console.Error.WriteLine(unusable);
    return 2;
}

if (Display.FindTrouble() is { } trouble)
{
    Console.Error.WriteLine(trouble);
    return 1;
}

using var machine = new DesktopMachine(dataFolder);
var (width, height) = WindowSize.From(new SharedSettings(new RecordStore(machine.DataFolder, new Log(machine))));
machine.OpenWindow(width, height);
var app = new App(machine, options.ServerList);
machine.Run(app.RunFrame, () => app.Settings.TargetFps.Value);
app.Close();
return 0;
