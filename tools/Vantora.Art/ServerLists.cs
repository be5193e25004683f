using System.Globalization;
using System.Text.Json;

namespace Vantora.Art;

/// <summary>The lists by which the local server finds its parts of characters and its monsters.</summary>
internal static class ServerLists
{
    private const string Content = "src/Vantora.LocalServer/Content";

    /// <summary>Monsters have seven frames: two standing, two moving, two attacking, one hurt.</summary>
    private const string UsualRows = "0x14 1x14; 2x6 3x6; 2x5 3x5; 4x9 5x7; 4x9 5x7; 6";

    /// <summary>Above every number that older servers gave anew at each start: clients still have pictures under those.</summary>
    private const int FirstNumber = 13000;

    /// <summary>The folders whose pictures clients ask for by number, not by name.</summary>
    private static readonly string[] Numbered = ["avatar", "boss", "card", "emblem", "fx", "icon", "npc", "part", "small"];

    private static readonly JsonSerializerOptions Readable = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    public static void Write(string project)
    {
        string content = Path.Combine(project, Content);
        Save(Path.Combine(content, "parts.json"), Directory.GetDirectories(Path.Combine(content, "x1/part")).Select(folder =>
        {
            string name = Path.GetFileName(folder), kind = name[(name.LastIndexOf('-') + 1)..];
            var frames = File.ReadAllLines(Path.Combine(folder, "offsets.txt")).Select((line, i) =>
            {
                string[] numbers = line.Split(' ');
                return new PartFrame($"part/{name}/{i}", Number(numbers[0]), Number(numbers[1]));
            }).ToArray();
            var complete = Enumerable.Range(0, Poses.FrameCount(kind)).Select(i => frames[Math.Min(i, frames.Length - 1)]);
            return (name, (object)new PartEntry(kind, [.. complete]));
        }));
        Save(Path.Combine(content, "mobs.json"), Directory.GetFiles(Path.Combine(project, "art/server/mob"), "*.svg").Select(source =>
        {
            string rows = new Drawing(source).Rows ?? UsualRows;
            return (Path.GetFileNameWithoutExtension(source), (object)new MobEntry([.. rows.Split(';').Select(r => Animation.Order(r).ToArray())]));
        }));
        NumberPictures(content);
    }

    /// <summary>New pictures get the next numbers. A number that was given stays, even when its picture has gone.</summary>
    private static void NumberPictures(string content)
    {
        string list = Path.Combine(content, "pictures.json"), pictures = Path.Combine(content, "x1");
        var numbers = File.Exists(list) ? JsonSerializer.Deserialize<Dictionary<string, int>>(File.ReadAllText(list))! : [];
        int next = numbers.Values.DefaultIfEmpty(FirstNumber - 1).Max() + 1;
        var names = Numbered.SelectMany(folder => Directory.EnumerateFiles(Path.Combine(pictures, folder), "*.png", SearchOption.AllDirectories))
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(pictures, file), null).Replace('\\', '/'));
        foreach (string name in names.Order(StringComparer.Ordinal))
        {
            if (numbers.TryAdd(name, next))
                next++;
        }

        Save(list, numbers.Select(picture => (picture.Key, (object)picture.Value)));
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>One entry a line, so that a change shows as one line.</summary>
    private static void Save(string path, IEnumerable<(string Name, object Entry)> entries) =>
        File.WriteAllText(path, "{\n" + string.Join(",\n", entries.OrderBy(e => e.Name, StringComparer.Ordinal)
            .Select(e => $"  \"{e.Name}\": {JsonSerializer.Serialize(e.Entry, Readable)}")) + "\n}\n");

    private sealed record PartEntry(string Kind, PartFrame[] Frames);

    private sealed record PartFrame(string Picture, int Dx, int Dy);

    private sealed record MobEntry(int[][] Rows);
}
