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
        string name = relative[road.Source.Length..^".svg".Length];
        var drawing = new Drawing(source);
        string Target(int zoom, string file) => Path.Combine(project, string.Format(CultureInfo.InvariantCulture, road.Target, zoom), file);

        string first = drawing.IsFrames ? name + "/0.png" : drawing.CellSeparator is { } mark ? name + mark + "0.png" : name + ".png";
        string last = Target(road.Zooms[^1], first);
        if (changes is not null && !changes.Concern(source, relative, last))
            return false;

        if (drawing.IsSkeleton)
        {
            SkeletonArt.Write(drawing, Target(Drawing.Scale, name));
            return true;
        }

        if (drawing.IsFrames)
        {
            var frames = Frame.Cut(drawing);
            var offsets = Poses.Offsets(source, frames);
            var list = frames.Select((f, i) => string.Create(CultureInfo.InvariantCulture,
                $"{offsets[i].X} {offsets[i].Y} {f.Bitmap.Width / Drawing.Scale} {f.Bitmap.Height / Drawing.Scale}\n"));
            foreach (int zoom in road.Zooms)
            {
                for (int i = 0; i < frames.Count; i++)
                    Save(frames[i].Bitmap, zoom, Target(zoom, string.Create(CultureInfo.InvariantCulture, $"{name}/{i}.png")));
                File.WriteAllText(Target(zoom, name + "/offsets.txt"), string.Concat(list));
            }

            frames.ForEach(f => f.Dispose());
            return true;
        }

        if (drawing.IsAnimation)
        {
            using var animation = new Animation(drawing, wide: relative.StartsWith(Server, StringComparison.Ordinal));
            foreach (int zoom in road.Zooms)
                Save(animation.Picture, zoom, Target(zoom, name + ".png"));
            foreach (string description in Descriptions(relative))
            {
                Directory.CreateDirectory(Path.GetDirectoryName(description)!);
                File.WriteAllBytes(description, animation.Describe());
            }

            return true;
        }

        if (drawing.CellSeparator is { } separator)
        {
            var cells = Frame.Whole(drawing);
            foreach (int zoom in road.Zooms)
            {
                for (int i = 0; i < cells.Count; i++)
                    Save(cells[i], zoom, Target(zoom, string.Create(CultureInfo.InvariantCulture, $"{name}{separator}{i}.png")));
            }

            cells.ForEach(c => c.Dispose());
            return true;
        }

        using var picture = drawing.IsStrip ? Frame.Stack(drawing) : drawing.Render();
        foreach (int zoom in road.Zooms)
            Save(picture, zoom, Target(zoom, name + ".png"));
        if (drawing.IconSizes is { Length: > 0 } sizes)
            IconFile.Save(picture, sizes, Target(Drawing.Scale, name + ".ico"));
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

    private static void Save(SkiaSharp.SKBitmap picture, int zoom, string path)
    {
        using var sized = Bitmaps.Shrink(picture, zoom);
        Bitmaps.Save(sized, path);
    }
}
