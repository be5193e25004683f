using System.Globalization;

namespace Vantora.Core;

/// <summary>One piece of a quick set: its icon, its template and its kind of equipment.</summary>
internal sealed record ItemSet(int IconId, int Id, int Type);

/// <summary>Equipment that the player puts on with one click. It is a record of its own: "icon,id,type" for each piece, between semicolons.</summary>
internal sealed class EquipmentSet(RecordStore records, string record)
{
    private readonly List<ItemSet> _items = [];

    public IReadOnlyList<ItemSet> Items => _items;

    /// <summary>Adds the stored pieces that aren't there yet; a record with a mistake adds none.</summary>
    public void Load()
    {
        if (Parse(records.LoadText(record) ?? "") is { } stored)
            _items.AddRange(stored.Except(_items));
    }

    public void Add(ItemSet item)
    {
        _items.Add(item);
        Save();
    }

    public void Remove(ItemSet item)
    {
        if (_items.Remove(item))
            Save();
    }

    private void Save() =>
        records.SaveText(record, string.Join(';', _items.Select(static item => string.Create(CultureInfo.InvariantCulture, $"{item.IconId},{item.Id},{item.Type}"))));

    private static List<ItemSet>? Parse(string text)
    {
        List<ItemSet> items = [];
        foreach (string entry in text.Split(';'))
        {
            string[] parts = entry.Split(',');
            if (parts.Length != 3 || !Read(parts[0], out int icon) || !Read(parts[1], out int id) || !Read(parts[2], out int type))
                return null;
            items.Add(new ItemSet(icon, id, type));
        }

        return items;
    }

    private static bool Read(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
