using Vantora.Sounds;

// dotnet run --project tools/Vantora.Sounds [-- FOLDER [NAME...]]
// Renders every clip, or only the named ones ("sound/8"), into FOLDER ("res" where none is given).
// Needs "oggenc" on the path: apt-get install vorbis-tools
string folder = args.Length > 0 ? args[0] : "res";
var wanted = args.Skip(1).ToHashSet();
var recipes = Effects.All.Concat(Music.All).Where(r => wanted.Count == 0 || wanted.Contains(r.Name)).ToArray();

var lines = new string[recipes.Length];
Parallel.For(0, recipes.Length, i =>
{
    var recipe = recipes[i];
    var clip = recipe.Render();
    string path = Path.Combine(folder, recipe.Name + ".ogg");
    Directory.CreateDirectory(Path.GetDirectoryName(path)!);
    OggFile.Write(path, clip, recipe.Quality);
    lines[i] = $"{recipe.Name,-18} {clip.Seconds,6:0.00} s  peak {clip.Peak:0.00}  {new FileInfo(path).Length,9:N0} bytes  {recipe.Subject}";
});
foreach (string line in lines)
    Console.WriteLine(line);
