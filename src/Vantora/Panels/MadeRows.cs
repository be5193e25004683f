namespace Vantora.Panels;

/// <summary>What a list paints for each of its entries, made once and kept for as long as the entry stays.</summary>
/// <param name="make">Makes an entry's row.</param>
internal sealed class MadeRows<TEntry, TRow>(Func<TEntry, TRow> make) where TEntry : class
{
    private readonly List<(TEntry Entry, TRow Row)> _rows = [];

    public int Count => _rows.Count;

    public TEntry EntryAt(int index) => _rows[index].Entry;

    public TRow this[int index] => _rows[index].Row;

    /// <summary>Follows what has come, gone and moved.</summary>
    public void Update(IReadOnlyList<TEntry> entries)
    {
        if (_rows.Count > entries.Count)
            _rows.RemoveRange(entries.Count, _rows.Count - entries.Count);
        for (int i = 0; i < entries.Count; i++)
        {
            if (i == _rows.Count)
                _rows.Add((entries[i], make(entries[i])));
            else if (!ReferenceEquals(_rows[i].Entry, entries[i]))
                _rows[i] = (entries[i], make(entries[i]));
        }
    }

    /// <summary>Something else has changed that the rows tell of.</summary>
    public void Clear() => _rows.Clear();
}
