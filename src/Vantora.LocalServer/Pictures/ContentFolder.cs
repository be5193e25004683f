using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Vantora.LocalServer.Pictures;

/// <summary>The folder of pictures that the server sends, kept once for each zoom level, and stand-ins for those not drawn yet.</summary>
internal sealed class ContentFolder(string path)
{
    private readonly ConcurrentDictionary<(string Name, int Zoom), byte[]> _files = [];

    public static int ZoomOf(int zoom) => Math.Clamp(zoom, 1, 4);

    public bool Has(string name) => File.Exists(PathOf(name, 1) + ".png");

    public byte[] Picture(string name, int zoom) => _files.GetOrAdd((name, ZoomOf(zoom)), key =>
    {
        string file = PathOf(key.Name, key.Zoom) + ".png";
        return File.Exists(file) ? File.ReadAllBytes(file) : StandIn.Draw(key.Name, key.Zoom);
    });

    /// <summary>The pictures of a folder.</summary>
    public string[] Names(string folder) => [.. Directory.EnumerateFiles(PathOf(folder, 1), "*.png").Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal)];

    /// <summary>Width and height in units of the game's canvas.</summary>
    public (int Width, int Height) SizeOf(string name)
    {
        var (width, height) = PngImage.SizeOf(Picture(name, 4));
        return ((width + 3) / 4, (height + 3) / 4);
    }

    /// <summary>The description of an animation that lies beside its picture, or null.</summary>
    public byte[]? Description(string name)
    {
        string file = Path.Combine(path, name + ".data");
        return File.Exists(file) ? File.ReadAllBytes(file) : null;
    }

    /// <summary>A list that belongs to the pictures; null when there is none.</summary>
    public T? Table<T>(string name, JsonTypeInfo<T> form)
        where T : class => Text(name) is { } text ? JsonSerializer.Deserialize(text, form) : null;

    public string? Text(string name)
    {
        string file = Path.Combine(path, name);
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }

    private string PathOf(string name, int zoom) => Path.Combine(path, "x" + zoom, name);
}
