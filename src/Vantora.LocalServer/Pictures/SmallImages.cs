using System.Collections.Concurrent;
using Vantora.Core;

namespace Vantora.LocalServer.Pictures;

/// <summary>
/// The numbered small pictures: icons, parts of characters, effects. As many as fit lie together on five sheets,
/// which the client loads once; it asks for the others one by one.
/// </summary>
internal sealed class SmallImages
{
    private const int SheetCount = 5;

    /// <summary>Clients draw from a sheet only what begins within these many units.</summary>
    private const int LastPlace = 255;

    /// <summary>Pictures that clients ask for by a number of their own.</summary>
    private static readonly Dictionary<int, string> KnownIds = new()
    {
        [79] = "fx/hon",
        [265] = "npc/ruong",
        [290] = "fx/bong-mo",
        [526] = "avatar/ruong",
        [540] = "icon/ticket",
        [542] = "icon/bean-green",
        [545] = "npc/bia-khu",
        [561] = "npc/bia-khu",
        [567] = "icon/hp",
        [568] = "icon/suc-danh",
        [569] = "icon/ki",
        [719] = "icon/chi-mang",
        [721] = "icon/giap",
        [834] = "fx/nga-guc",
        [1139] = "avatar/thong-bao",
        [1195] = "fx/hoa-da",
        [1196] = "fx/hoa-da-chop",
        [1410] = "icon/bean-green",
        [4387] = "icon/ticket",
        [7223] = "icon/diem-bang",
        [7599] = "fx/hao-quang",
        [11120] = "fx/hoa-roi",
        [7598] = "fx/the-luc-1",
        [7676] = "fx/the-luc-2",
        [7677] = "fx/the-luc-3",
        [7678] = "fx/the-luc-4",
    };

    private readonly ContentFolder _content;
    private readonly Dictionary<string, int> _ids;
    private readonly Dictionary<int, string> _names;
    private readonly ConcurrentDictionary<int, byte[]> _checks = [];
    private readonly int _count;
    private Dictionary<int, Place>? _places;

    /// <summary>Two pictures with one number end the server's start.</summary>
    public SmallImages(ContentFolder content)
    {
        _content = content;
        _ids = content.Table("pictures.json", ContentJson.Default.DictionaryStringInt32) ?? [];
        _names = KnownIds.Concat(_ids.Select(picture => KeyValuePair.Create(picture.Value, picture.Key))).ToDictionary();
        _count = _names.Keys.Max() + 1;
    }

    /// <summary>Clients keep pictures under their numbers for years, so each has its own for good, in pictures.json.</summary>
    public int Id(string name) => _ids.TryGetValue(name, out int id) ? id : throw new ArgumentException($"The picture {name} has no number.", nameof(name));

    public byte[]? Picture(int id, int zoom) => _names.TryGetValue(id, out string? name) ? _content.Picture(name, zoom) : null;

    /// <summary>A byte for each picture by which clients see whether their stored copy is still the right one.</summary>
    public byte[] Checks(int zoom) => _checks.GetOrAdd(ContentFolder.ZoomOf(zoom), z =>
    {
        var checks = new byte[_count];
        foreach (var (id, name) in _names)
            checks[id] = (byte)(_content.Picture(name, z).Length % 127);
        return checks;
    });

    /// <summary>Where each picture lies on the sheets.</summary>
    public byte[] SheetTable()
    {
        var table = new DataWriter();
        table.WriteShort(_count);
        for (int id = 0; id < _count; id++)
        {
            var place = Places.GetValueOrDefault(id, Place.None);
            table.WriteByte(place.Sheet);
            table.WriteShort(place.X);
            table.WriteShort(place.Y);
            table.WriteShort(place.Width);
            table.WriteShort(place.Height);
        }

        return table.Written.ToArray();
    }

    /// <summary>The sheets as files, by the name that clients store them under.</summary>
    public IEnumerable<(string Name, byte[] File)> Sheets(int zoom)
    {
        foreach (var sheet in Enumerable.Range(0, SheetCount).GroupJoin(Places, n => n, p => p.Value.Sheet, (n, on) => (Number: n, On: on.ToArray())))
        {
            var image = new PngImage(
                sheet.On.Select(p => p.Value.X + p.Value.Width).DefaultIfEmpty(1).Max() * zoom,
                sheet.On.Select(p => p.Value.Y + p.Value.Height).DefaultIfEmpty(1).Max() * zoom);
            foreach (var (id, place) in sheet.On)
                image.Paste(PngImage.Decode(_content.Picture(_names[id], zoom)), place.X * zoom, place.Y * zoom);
            yield return ("Big" + sheet.Number, image.Encode());
        }
    }

    private Dictionary<int, Place> Places => _places ??= LayOut();

    /// <summary>In rows from the tallest picture to the lowest, with a free unit between neighbours.</summary>
    private Dictionary<int, Place> LayOut()
    {
        var places = new Dictionary<int, Place>();
        int sheet = 0, x = 0, y = 0, rowHeight = 0;
        foreach (var (id, size) in _names.Select(p => (p.Key, Size: _content.SizeOf(p.Value)))
            .Where(p => p.Size.Width <= LastPlace && p.Size.Height <= LastPlace).OrderByDescending(p => p.Size.Height).ThenBy(p => p.Key))
        {
            if (x > LastPlace)
                (x, y, rowHeight) = (0, y + rowHeight + 1, 0);
            if (y > LastPlace)
                (sheet, x, y, rowHeight) = (sheet + 1, 0, 0, 0);
            if (sheet == SheetCount)
                break;
            places.Add(id, new(sheet, x, y, size.Width, size.Height));
            x += size.Width + 1;
            rowHeight = Math.Max(rowHeight, size.Height);
        }

        return places;
    }

    private readonly record struct Place(int Sheet, int X, int Y, int Width, int Height)
    {
        public static readonly Place None = new(0, LastPlace + 1, 0, 0, 0);
    }
}
