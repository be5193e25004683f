using Raylib_cs;
using Vantora.Client;
using Vantora.Core;
using Vantora.Core.Settings;
using Vantora.Desktop;
using Vantora.Scenes;

// Shows parts of the game alone, for a person to look at: NAME [WIDTHxHEIGHT[xZOOM]] [PICTURE.png [FRAME...]]
// With a picture's name it saves what is shown after a second, or at each of the given frames, and ends.
// With --touch the display is that of a finger.
bool isTouch = args.Contains("--touch");
args = [.. args.Where(static word => word != "--touch")];
var scenes = Scene.All
    .Concat(MapScene.Everywhere)
    .Concat(FightScene.Everything)
    .Concat(DisplayScene.Everything)
    .Concat(StageScene.Everything)
    .Concat(PanelScene.Everything)
    .Concat(SkeletonScene.Everything)
    .ToDictionary();
if (args.Length == 0 || !scenes.TryGetValue(args[0], out var create))
{
    Console.Error.WriteLine(string.Join('\n', scenes.Keys));
    return 2;
}

if (Display.FindTrouble() is { } trouble)
{
    Console.Error.WriteLine(trouble);
    return 1;
}

int[] size = args.Length > 1 ? [.. args[1].Split('x').Select(int.Parse)] : [1024, 600];
string records = Directory.CreateTempSubdirectory("vantora-scene-").FullName;
using var machine = new DesktopMachine(records, Console.Error.WriteLine);
machine.OpenWindow(_ => (size[0], size[1]));
if (size is [_, _, var zoom])
    new SharedSettings(new RecordStore(machine.DataFolder, new Log(machine), static work => work())).ZoomLevel.Value = zoom;
var app = new App(machine, isTouch: isTouch);
create(app.First).Show();
int frames = 0;
int[] wanted = args.Length > 3 ? [.. args[3..].Select(int.Parse)] : [60];
var pictures = new List<(int Frame, Image Picture)>();
if (wanted.Length > 1)
    app.Settings.GameSpeed.Value = 0.5f;   // so slowly that no tick is without a picture
machine.Run(
    app.Update,
    () =>
    {
        app.Paint();
        if (args.Length <= 2 || !wanted.Contains(++frames))
            return;
        Rlgl.DrawRenderBatchActive();   // what has been drawn waits for the end of the frame
        pictures.Add((frames, Raylib.LoadImageFromScreen()));
        if (frames == wanted[^1])
            machine.Quit();
    },
    () => 60,
    app.Close);
foreach (var (frame, picture) in pictures)
{
    Raylib.ExportImage(picture, wanted.Length == 1 ? args[2] : Path.ChangeExtension(args[2], $"{frame:0000}.png"));
    Raylib.UnloadImage(picture);
}

Directory.Delete(records, recursive: true);
return 0;
