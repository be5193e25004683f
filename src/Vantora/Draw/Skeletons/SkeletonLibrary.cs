using System.IO.Compression;
using System.Text;
using System.Text.Json;
using Vantora.Core;
using Vantora.Platform;

namespace Vantora.Draw.Skeletons;

/// <summary>
/// The skeletons that the program has, each read once for both clients: characters by the numbers of their heads, and two of which
/// the effects of skills and blows are made. One that can't be read costs a line in the log and is then simply not there.
/// </summary>
internal sealed class SkeletonLibrary(IMachine machine, Images images, Log log)
{
    /// <summary>No text of a skeleton is longer, however small it was packed.</summary>
    private const int LongestText = 16 << 20;

    private const string Tag = "[SpineDynamicLoader] ";

    private readonly Dictionary<int, Skeleton?> _figures = [];
    private readonly Dictionary<string, Skeleton?> _effects = [];

    public SkeletonSettings Settings { get; } = new(machine, log);

    /// <summary>Plays around those who use a skill.</summary>
    public Skeleton? Casters => Effect("Caster", "Char1_FX_short");

    /// <summary>Plays on those who are hit.</summary>
    public Skeleton? Targets => Effect("Target", "Char1_FX");

    /// <summary>Reads those of skills and blows before the first fight needs them.</summary>
    public void LoadEffects() => _ = (Casters, Targets);

    /// <summary>The skeleton of everybody who has this head; null for heads that are drawn from pictures.</summary>
    public Skeleton? OfHead(int head)
    {
        if (head < 0)
            return null;
        if (!_figures.TryGetValue(head, out var skeleton))
            _figures[head] = skeleton = (FindPackaged(head) ?? FindInDataFolder(head)) is { } files ? Read(files) : null;
        return skeleton;
    }

    private Files? FindPackaged(int head) =>
        FindFigure(head, $"khoi tao {nameof(Skeleton)} cho char_{head}", file => machine.ReadResource($"Spine/Characters/{head}/{file}"));

    private Files? FindInDataFolder(int head)
    {
        string folder = Path.Combine(machine.DataFolder, "Spine_Data", "Characters", $"{head}");
        return Directory.Exists(folder)
            ? FindFigure(head, $"doc file disk cho head {head}", file => Path.Combine(folder, file) is var path && File.Exists(path) ? File.ReadAllBytes(path) : null)
            : null;
    }

    /// <summary>A figure has one picture, which bears its name and not the one that the atlas tells.</summary>
    private static Files? FindFigure(int head, string work, Func<string, byte[]?> read)
    {
        byte[]? ReadPicture(string page) => First(read, $"{head}.png", "skeleton.png");
        return First(read, $"{head}.skel.bytes", $"{head}.json", "skeleton.skel.bytes", "skeleton.json") is { } skeleton
            && First(read, $"{head}.atlas.txt", $"{head}.atlas", "skeleton.atlas.txt") is { } atlas && ReadPicture("") is not null
            ? new Files(work, skeleton, atlas, ReadPicture)
            : null;
    }

    private Skeleton? Effect(string role, string name)
    {
        if (_effects.TryGetValue(role, out var skeleton))
            return skeleton;
        byte[]? ReadFile(string file) => machine.ReadResource($"Spine/FX/{role}/{file}");
        return _effects[role] = First(ReadFile, $"{name}.skel.bytes", $"{name}.json", $"{name}_38.skel.bytes", $"{name}_38.json") is { } file
            && First(ReadFile, $"{name}.atlas.txt", $"{name}.atlas") is { } atlas
            ? Read(new Files($"khoi tao {nameof(Skeleton)} cho skill_{role}", file, atlas, page => ReadFile(page + ".png")))
            : null;
    }

    private Skeleton? Read(Files files)
    {
        try
        {
            var atlas = new TextAtlas(Encoding.UTF8.GetString(files.Atlas).TrimStart('\uFEFF'));
            var pages = atlas.Pages.ConvertAll(page => ReadPage(files, page));
            using var text = JsonDocument.Parse(OpenText(files.Skeleton));
            return SkeletonReader.Read(text.RootElement, atlas, pages);
        }
        catch (Exception e)
        {
            log.Write($"{Tag}Loi {files.Work}: {e}");
            return null;
        }
    }

    private TextureImage? ReadPage(Files files, string page)
    {
        if (page != Path.GetFileName(page) || page.Contains('\\'))
            throw new FormatException($"A page lies in another folder: {page}");
        var image = images.LoadPage(() => files.ReadPage(page));
        if (image is null)
            log.Write($"{Tag}Khong tim thay texture: {page}");
        return image;
    }

    /// <summary>The text as it is, or packed. Packed text may grow only so far.</summary>
    private static MemoryStream OpenText(byte[] file)
    {
        if (file is not [0x1F, 0x8B, ..])
            return new MemoryStream(file);
        using var packed = new GZipStream(new MemoryStream(file), CompressionMode.Decompress);
        var text = new MemoryStream();
        byte[] part = new byte[1 << 16];
        for (int length; (length = packed.Read(part)) > 0;)
        {
            text.Write(part, 0, length);
            if (text.Length > LongestText)
                throw new InvalidDataException("The text is too long.");
        }

        text.Position = 0;
        return text;
    }

    private static byte[]? First(Func<string, byte[]?> read, params ReadOnlySpan<string> files)
    {
        foreach (string file in files)
        {
            if (read(file) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>What a skeleton is made of.</summary>
    /// <param name="Work">What the log says of reading them.</param>
    /// <param name="Skeleton">The skeleton's text.</param>
    /// <param name="Atlas">The atlas's text.</param>
    /// <param name="ReadPage">Reads the picture of a page.</param>
    private sealed record Files(string Work, byte[] Skeleton, byte[] Atlas, Func<string, byte[]?> ReadPage);
}
