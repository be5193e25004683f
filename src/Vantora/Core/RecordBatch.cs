namespace Vantora.Core;

/// <summary>
/// Records that are worth something only together, as the files of a download are. They are written beside the game, each of
/// them safely before the next, and the one that vouches for them comes last.
/// </summary>
internal sealed class RecordBatch(RecordStore records)
{
    private bool _isWhole = true;

    public void Add(string name, ReadOnlySpan<byte> data) => records.SaveBeside(name, data, latest => _isWhole &= records.Write(name, latest, waitsForDisk: true));

    /// <summary>Saves what tells that the others are there. It isn't kept if one of them couldn't be written.</summary>
    public void Complete(string name, string text) => records.SaveBeside(name, RecordStore.Encode(text), latest =>
    {
        if (_isWhole)
            records.Write(name, latest, waitsForDisk: true);
    });
}
