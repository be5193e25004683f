namespace Vantora.Core;

/// <summary>
/// Records that are useful only together, such as the files of a download. They are written in the background, one after the
/// other; the last one says that all others are there.
/// </summary>
internal sealed class RecordBatch(RecordStore records)
{
    private bool _isWhole = true;

    public void Add(string name, ReadOnlySpan<byte> data) => records.SaveInBackground(name, data, latest => _isWhole &= records.Write(name, latest, waitsForDisk: true));

    /// <summary>Saves what tells that the others are there. It isn't kept if one of them couldn't be written.</summary>
    public void Complete(string name, string text) => records.SaveInBackground(name, RecordStore.Encode(text), latest =>
    {
        if (_isWhole)
            records.Write(name, latest, waitsForDisk: true);
    });
}
