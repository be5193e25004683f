using Vantora.Client;
using Vantora.Draw;

namespace Vantora.Data;

/// <summary>A picture that the server knows by name, with its frames below each other.</summary>
internal sealed class NamedImage(string name)
{
    public string Name { get; } = name;

    /// <summary>Null until it has been found or has arrived.</summary>
    public TextureImage? Image { get; set; }
    public int FrameCount { get; set; } = 1;

    /// <summary>Height of one frame.</summary>
    public int FrameHeight => Image is null ? 0 : Math.Max(1, Image.Height / Math.Max(1, FrameCount));

    internal long LastUse { get; set; }
    internal int LookupsUntilRequest { get; set; }
    internal bool IsOwn { get; set; }
    internal bool WasSearched { get; set; }

    public void DrawFrame(DrawContext g, int frame, int x, int y, Transform transform = Transform.None, Anchor anchor = Anchor.TopLeft)
    {
        if (Image is not null)
            g.DrawRegion(Image, 0, frame * FrameHeight, Image.Width, FrameHeight, transform, x, y, anchor);
    }
}

/// <summary>
/// The pictures that the server knows by name. Those of skills are packaged; others are kept in the records once they have
/// arrived. One that can't be found is asked for now and then as long as somebody looks for it.
/// </summary>
internal sealed class NamedImages(GameClient client)
{
    private const string SkillPrefix = "Skills_";
    private const int LookupsBetweenRequests = 200;
    private const int SecondsKept = 600;
    private const int TicksBetweenSweeps = 4000;
    private const int SweepTick = 1000;

    /// <summary>Frames of the packaged skill pictures, by the beginning of their name and the number at its end. All others have one.</summary>
    private static readonly Dictionary<string, int[]> SkillFrames = new()
    {
        ["Skills_24_"] = [7, 6, 4, 4, 4, 1, 1, 1],
        ["Skills_25_"] = [3, 3, 4, 6, 2, 6, 6, 1],
        ["Skills_26_"] = [3, 4, 4, 6, 5, 5, 5, 6],
    };

    private readonly Dictionary<string, NamedImage> _images = [];
    private readonly Queue<NamedImage> _missing = [];

    private long Seconds => client.Canvas.CachedTime / 1000;

    /// <summary>The picture with this name; it may still be on its way.</summary>
    public NamedImage Find(string name)
    {
        if (!_images.TryGetValue(name, out var image))
            _images[name] = image = new NamedImage(name);
        image.LastUse = Seconds;
        if (image.Image is null && --image.LookupsUntilRequest <= 0)
        {
            image.LookupsUntilRequest = LookupsBetweenRequests;
            _missing.Enqueue(image);
        }

        return image;
    }

    /// <summary>Once a tick: looks for what was missed, and forgets what nobody has looked at for ten minutes.</summary>
    public void Update()
    {
        while (_missing.TryDequeue(out var image))
        {
            if (!image.WasSearched)
                Search(image);
            if (image.Image is null)
                client.Requests.RequestNamedImage(image.Name);
        }

        if (client.Canvas.TickCount % TicksBetweenSweeps == SweepTick)
            Sweep();
    }

    /// <summary>A picture has arrived, or the news that there is none. One that nobody has looked for only goes into the records.</summary>
    public void Receive(string name, int frameCount, byte[]? file)
    {
        if (file is not null)
        {
            client.Images.Restore(file);
            client.Records.SaveReplaceable(RecordOf(name), [(byte)frameCount, .. file]);
        }

        if (!_images.TryGetValue(name, out var image))
            return;
        Release(image);
        (image.Image, image.FrameCount, image.WasSearched) = (null, frameCount, true);
        if (file is not null)
            SetOwn(image, file);
    }

    public void Clear()
    {
        foreach (var image in _images.Values)
            Release(image);
        _images.Clear();
        _missing.Clear();
    }

    internal static int FrameCountOf(string name)
    {
        const int PrefixLength = 10;   // a level may follow
        int last = name.LastIndexOf('_') + 1;
        return name.Length > PrefixLength && SkillFrames.TryGetValue(name[..PrefixLength], out int[]? frames) && name.Length == last + 1 && name[last] - '0' is >= 0 and var part && part < frames.Length
            ? frames[part]
            : 1;
    }

    private void Search(NamedImage image)
    {
        image.WasSearched = true;
        if (image.Name.StartsWith(SkillPrefix, StringComparison.Ordinal) && image.Name.All(c => char.IsAsciiLetterOrDigit(c) || c == '_') &&
            client.Images.Find("skills/" + image.Name) is { } packaged)
        {
            (image.Image, image.FrameCount) = (packaged, FrameCountOf(image.Name));
        }
        else if (client.Records.LoadRecord(RecordOf(image.Name)) is { Length: > 1 } stored)
        {
            image.FrameCount = stored[0];
            SetOwn(image, stored.AsSpan(1));
        }
    }

    private void SetOwn(NamedImage image, ReadOnlySpan<byte> file)
    {
        image.Image = client.Images.Decode(file, image.Name);
        image.IsOwn = true;
    }

    private void Sweep()
    {
        foreach (var image in _images.Values)
        {
            if (Seconds - image.LastUse <= SecondsKept)
                continue;
            _images.Remove(image.Name);
            Release(image);
        }
    }

    private static void Release(NamedImage image)
    {
        if (image.IsOwn)
            image.Image?.Dispose();
    }

    private string RecordOf(string name) => $"{client.App.Scale.Zoom}ImgByName_{name}";
}
