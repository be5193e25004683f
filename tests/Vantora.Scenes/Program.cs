using Raylib_cs;
using Vantora.Core;
using Vantora.Desktop;
using Vantora.Scenes;

// Shows parts of the interface alone, for a person to look at: NAME [WIDTHxHEIGHT] [PICTURE.png]
// With a picture's name it saves what is shown after a second and ends.
var scenes = Scene.All.Concat(MapScene.Everywhere).ToDictionary();
if (args.Length == 0 || !scenes.TryGetValue(args[0], out var create))
{
    Console.Error.WriteLine($"Scenes: {string.Join(", ", scenes.Keys)}");
    return 2;
}

int[] size = args.Length > 1 ? [.. args[1].Split('x').Select(int.Parse)] : [1024, 600];
string records = Directory.CreateTempSubdirectory("vantora-scene-").FullName;
using var machine = new DesktopMachine(records);
machine.OpenWindow(size[0], size[1]);
var app = new App(machine);
create(app.First).Show();
int frames = 0;
machine.Run(
    () =>
    {
        app.RunFrame();
        if (args.Length > 2 && ++frames == 60)
            machine.Quit();
    },
    () => 60);
if (args.Length > 2)
{
    var picture = Raylib.LoadImageFromScreen();
    Raylib.ExportImage(picture, args[2]);
    Raylib.UnloadImage(picture);
}

app.Close();
Directory.Delete(records, recursive: true);
return 0;
