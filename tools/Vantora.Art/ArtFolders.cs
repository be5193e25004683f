using System.Globalization;
using Vantora.Art.Effects;

namespace Vantora.Art;

/// <summary>Which picture of art/ is rendered to which files of the project.</summary>
internal sealed class ArtFolders(string project)
{
    private const string Server = "art/server/";
    private const int Workers = 4;

    private static readonly int[] OnlyFourfold = [4];
    private static readonly int[] EveryZoom = [1, 2, 3, 4];

    /// <summary>Folder below art/, folder that receives the pictures, and the zoom levels; {0} is the zoom level.</summary>
    private static readonly (string Source, string Target, int[] Zooms)[] Roads =
    [
        ("art/x4/", "res/x4/", OnlyFourfold),
        ("art/xz/", "res/x{0}/", EveryZoom),
        ("art/res/", "res/", OnlyFourfold),
        (Server, "src/Vantora.LocalServer/Content/x{0}/", EveryZoom),
    ];

    public string Project => project;

    public string Palette => Path.Combine(project, "art", "README.md");

    public string Parts => Path.Combine(project, Server, "part");

    public static ArtFolders Find()
    {
        for (var folder = new DirectoryInfo(Directory.GetCurrentDirectory()); folder is not null; folder = folder.Parent)
        {
            if (Directory.Exists(Path.Combine(folder.FullName, "art")) && Directory.Exists(Path.Combine(folder.FullName, "tools")))
                return new ArtFolders(folder.FullName);
        }

        throw new DirectoryNotFoundException("Start this inside the project: no folder above has art/ and tools/.");
    }

    public string[] Sources() =>
        [.. Roads.Select(r => Path.Combine(project, r.Source)).Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories))
            .Order(StringComparer.Ordinal)];

    /// <summary>The drawings, and the effects that are made by numbers.</summary>
    public IEnumerable<string> Pictures() => Sources().Concat(EffectBook.Paths.Select(path => Path.Combine(project, path)));

    /// <summary>Returns the exit code: 1 when a picture failed.</summary>
    public int Render(IEnumerable<string> sources, bool onlyChanged)
    {
        int rendered = 0, failed = 0;
        var changes = onlyChanged ? Changes.Find(project) : null;
        Parallel.ForEach(sources, new ParallelOptions { MaxDegreeOfParallelism = Workers }, source =>
        {
            try
            {
                if (Render(source, changes))
                    Interlocked.Increment(ref rendered);
            }
            catch (Exception e)
            {
                Interlocked.Increment(ref failed);
                Console.Error.WriteLine($"{source}: {e.Message}");
            }
        });
        ServerLists.Write(project);
        Console.WriteLine($"{rendered} rendered, {failed} failed");
        return failed > 0 ? 1 : 0;
    }

    private bool Render(string source, Changes? changes)
    {
        string relative = Path.GetRelativePath(project, source).Replace('\\', '/');
        var road = Roads.FirstOrDefault(r => relative.StartsWith(r.Source, StringComparison.Ordinal));
        if (road.Source is null)
            throw new InvalidDataException("not below " + string.Join(", ", Roads.Select(r => r.Source)));
        var drawing = new Drawing(source);
        var output = new PictureOutput(project, road.Target + relative[road.Source.Length..^".svg".Length], road.Zooms, drawing.IsAnimation ? Descriptions(relative) : []);
        if (changes is not null && !changes.Concern(source, drawing.Lender, output.LastPicture(drawing)))
            return false;
        output.Write(source, drawing, isForServer: road.Source == Server);
        return true;
    }

    /// <summary>The game looks for effects in the set of its zoom level, for monsters outside the sets; the server keeps one for all.</summary>
    private string[] Descriptions(string source)
    {
        string folder = Path.GetDirectoryName(source)!;
        if (source.StartsWith(Server, StringComparison.Ordinal))
            return [Path.Combine(project, "src/Vantora.LocalServer/Content", Path.ChangeExtension(source[Server.Length..], ".data"))];
        folder = folder["art/x4/".Length..];
        return folder.StartsWith("effectdata", StringComparison.Ordinal)
            ? Array.ConvertAll(EveryZoom, zoom => Path.Combine(project, string.Create(CultureInfo.InvariantCulture, $"res/x{zoom}"), folder, "data"))
            : [Path.Combine(project, "res", folder, "data")];
    }
}
