using System.Collections.Concurrent;

namespace Vantora.Core;

/// <summary>
/// One client's stored records: named byte arrays, each a file in the client's folder. A record is replaced as a whole, so
/// whatever ends the program leaves the old or the new one.
/// </summary>
/// <param name="folder">Where the files lie.</param>
/// <param name="log">Hears of failures.</param>
/// <param name="runInBackground">Writes replaceable records in the background; null writes them at once.</param>
internal sealed class RecordStore(string folder, Log log, Action<Action>? runInBackground = null)
{
    private readonly Lock _writing = new();
    private readonly RecordNames _names = new(folder);

    /// <summary>Replaceable records on their way to the disk.</summary>
    private readonly ConcurrentDictionary<string, byte[]> _unwritten = [];

    public string Folder { get; } = folder;

    /// <summary>The bytes of a record; null when it is missing, empty or unreadable.</summary>
    public byte[]? LoadRecord(string name) => LoadRecord(name, out _);

    /// <param name="name">The record.</param>
    /// <param name="heldFile">The record's file when it exists but can't be opened now; otherwise null.</param>
    public byte[]? LoadRecord(string name, out string? heldFile)
    {
        heldFile = null;
        if (_unwritten.TryGetValue(name, out byte[]? latest))
            return [.. latest];
        string file = _names.PathOf(name);
        try
        {
            return StoredFile.Read(file) is { Length: > 0 } data ? data : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Failure($"Reading record {name}", e);
            heldFile = file;
            return null;
        }
    }

    /// <summary>False when it couldn't be written.</summary>
    public bool SaveRecord(string name, ReadOnlySpan<byte> data)
    {
        lock (_writing)
        {
            _unwritten.TryRemove(name, out _);
            return Write(name, data, waitsForDisk: true);
        }
    }

    /// <summary>Saves what the server would send again. A crowd brings hundreds of pictures at once; a slow disk must not hold them up.</summary>
    public void SaveReplaceable(string name, ReadOnlySpan<byte> data) => SaveInBackground(name, data, latest => Write(name, latest, waitsForDisk: false));

    /// <summary>
    /// Writes a record in the background; until then it is read from memory. One that is replaced or deleted before that is
    /// never written.
    /// </summary>
    public void SaveInBackground(string name, ReadOnlySpan<byte> data, Action<byte[]> write)
    {
        byte[] latest = [.. data];
        _unwritten[name] = latest;
        if (runInBackground is null)
            WriteLatest();
        else
            runInBackground(WriteLatest);

        void WriteLatest()
        {
            lock (_writing)
            {
                if (_unwritten.GetValueOrDefault(name) != latest)
                    return;
                write(latest);
                _unwritten.TryRemove(KeyValuePair.Create(name, latest));
            }
        }
    }

    public string? LoadText(string name) => LoadText(name, out _);

    /// <inheritdoc cref="LoadRecord(string, out string?)"/>
    public string? LoadText(string name, out string? heldFile) => Decode(name, LoadRecord(name, out heldFile));

    /// <summary>False when it couldn't be written.</summary>
    public bool SaveText(string name, string text) => SaveRecord(name, Encode(text));

    /// <summary>Changes a text to which other programs on the same folder may have added meanwhile.</summary>
    /// <param name="name">The record.</param>
    /// <param name="change">Gets what is stored now, "" when there is nothing, and gives what belongs there.</param>
    public bool ChangeText(string name, Func<string, string> change)
    {
        try
        {
            lock (_writing)
                StoredFile.Change(_names.PathOf(name), stored => Encode(change(Decode(name, stored) ?? "")));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Failure($"Changing record {name}", e);
            return false;
        }
    }

    /// <summary>A one-byte record as a signed value; −1 when it is missing.</summary>
    public int LoadByte(string name) => LoadByte(name, out _);

    /// <inheritdoc cref="LoadRecord(string, out string?)"/>
    public int LoadByte(string name, out string? heldFile) => LoadRecord(name, out heldFile) is { } data ? (sbyte)data[0] : -1;

    public void SaveByte(string name, int value) => SaveRecord(name, [(byte)value]);

    public void DeleteRecord(string name)
    {
        try
        {
            lock (_writing)
            {
                _unwritten.TryRemove(name, out _);
                StoredFile.Delete(_names.PathOf(name));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Failure($"Deleting record {name}", e);
        }
    }

    /// <summary>Removes what interrupted writes have left.</summary>
    public void RemoveUnfinished()
    {
        if (Directory.Exists(Folder))
            StoredFile.RemoveUnfinished(Folder, TimeSpan.FromMinutes(1));
    }

    /// <summary>Names of all records that begin with a text.</summary>
    public string[] NamesFrom(string start) =>
        [.. _names.Stored().Union(_unwritten.Keys).Where(name => name.StartsWith(start, StringComparison.Ordinal))];

    /// <summary>False when it couldn't be written.</summary>
    public bool Write(string name, ReadOnlySpan<byte> data, bool waitsForDisk)
    {
        try
        {
            StoredFile.Write(_names.PathOf(name), data, waitsForDisk);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Failure($"Writing record {name}", e);
            return false;
        }
    }

    public static byte[] Encode(string text)
    {
        var writer = new DataWriter();
        writer.WriteUTF(text);
        return writer.Written.ToArray();
    }

    private string? Decode(string name, byte[]? data)
    {
        if (data is null or [])
            return null;
        try
        {
            return new DataReader(data).ReadUTF();
        }
        catch (EndOfDataException e)
        {
            log.Failure($"Reading text record {name}", e);
            return null;
        }
    }
}
