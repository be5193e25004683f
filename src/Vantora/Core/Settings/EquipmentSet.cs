using System.Globalization;

namespace Vantora.Core.Settings;

/// <summary>One piece of a quick set: its icon, its template and its kind of equipment.</summary>
internal sealed record SetPiece(int IconId, int Id, int Type);

/// <summary>Equipment that the player puts on with one click, stored as "icon,id,type" for each piece, between semicolons.</summary>
internal sealed class EquipmentSet() : Setting("")
{
    private readonly List<SetPiece> _items = [];

    public IReadOnlyList<SetPiece> Items => _items;

    public override string Text =>
        string.Join(';', _items.Select(static item => string.Create(CultureInfo.InvariantCulture, $"{item.IconId},{item.Id},{item.Type}")));

    /// <summary>A text with a mistake is an empty set.</summary>
    public override void Read(string text)
    {
        _items.Clear();
        if (Parse(text) is { } stored)
            _items.AddRange(stored.Distinct());
    }

    public void Add(SetPiece item)
    {
        _items.Add(item);
        Save();
    }

    public void Remove(SetPiece item)
    {
        _items.Remove(item);
        Save();
    }

    public void Clear()
    {
        _items.Clear();
        Save();
    }

    private static List<SetPiece>? Parse(string text)
    {
        List<SetPiece> items = [];
        foreach (string entry in text.Split(';'))
        {
            string[] parts = entry.Split(',');
            if (parts.Length != 3 || !Read(parts[0], out int icon) || !Read(parts[1], out int id) || !Read(parts[2], out int type))
                return null;
            items.Add(new SetPiece(icon, id, type));
        }

        return items;
    }

    private static bool Read(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
