using System.Text.Json;
using Vantora.Core;

namespace Vantora.LocalServer.Accounts;

/// <summary>
/// The files in which the server keeps its players, always all of one moment: whenever the program ends, what has changed hands is there
/// once. Files that change together go into a journal first. Whoever finds one at the start finishes that work.
/// </summary>
internal sealed class Archive
{
    private const string Journal = "journal";

    private readonly string? _folder;
    private readonly Action<string> _log;
    private readonly List<Func<IEnumerable<(string File, byte[] Content)>>> _kept = [];
    private readonly Dictionary<string, byte[]> _stored = [];

    /// <summary>What the journal holds while some of it isn't in its place: newer than the files.</summary>
    private Dictionary<string, byte[]> _journal = [];

    /// <param name="folder">Null keeps nothing. One that can't be opened fails, as its files do: what they hold isn't lost.</param>
    /// <param name="log">Hears what goes wrong.</param>
    public Archive(string? folder, Action<string> log)
    {
        (_folder, _log) = (folder, log);
        if (folder is null)
            return;
        foreach (string place in Directory.CreateDirectory(folder).GetDirectories().Select(inner => inner.FullName).Append(folder))
            StoredFile.RemoveUnfinished(place, TimeSpan.FromMinutes(1));
        if (StoredFile.Read(PathOf(Journal)) is not { } journal)
            return;
        try
        {
            _journal = JsonSerializer.Deserialize(journal, StoredJson.Default.DictionaryStringByteArray) ?? [];
            PutInPlace(_journal);
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            log($"What was stored last can't be put in its place: {e.Message}");
        }
    }

    public IEnumerable<string> Accounts =>
        _folder is null ? [] : Directory.GetFiles(_folder, "*.json").Select(file => Path.GetFileName(file)).Union(_journal.Keys.Where(file => !file.Contains('/')));

    /// <summary>What players have lost with damaged files, and haven't been told of.</summary>
    public List<string> Losses { get; } = [];

    public bool Has(string file) => _journal.ContainsKey(file) || _folder is not null && File.Exists(PathOf(file));

    /// <summary>The file's latest content; null when there is none.</summary>
    public byte[]? Read(string file)
    {
        if (_journal.TryGetValue(file, out byte[]? latest))
            return latest;
        return _folder is not null && StoredFile.Read(PathOf(file)) is { } content ? _stored[file] = content : null;
    }

    /// <summary>Keeps a damaged file under another name, which it returns, and makes room for a new one.</summary>
    public string PutAside(string file)
    {
        string name = $"{file}.{DateTime.Now:yyyyMMdd-HHmmss}";
        File.Move(PathOf(file), PathOf(name), overwrite: true);
        return name;
    }

    /// <summary>Stores these files at each <see cref="Save"/> from now on, as they are then.</summary>
    public void Keep(Func<IEnumerable<(string File, byte[] Content)>> files) => _kept.Add(files);

    /// <summary>Stores all that has changed. False when the disk refuses it.</summary>
    public bool Save()
    {
        if (_folder is null)
            return true;
        var changed = _kept.SelectMany(files => files())
            .Where(file => !_stored.TryGetValue(file.File, out byte[]? stored) || !stored.AsSpan().SequenceEqual(file.Content)).ToDictionary();
        bool isSafe = false;
        try
        {
            if (changed.Count > 1 || Has(Journal))
            {
                StoredFile.Write(PathOf(Journal), JsonSerializer.SerializeToUtf8Bytes(changed, StoredJson.Default.DictionaryStringByteArray));
                _journal = changed;
                isSafe = true;
            }

            PutInPlace(changed);
            isSafe = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log($"What the players have can't be stored: {e.Message}");
        }

        return isSafe;
    }

    private void PutInPlace(Dictionary<string, byte[]> files)
    {
        foreach (var (file, content) in files)
        {
            StoredFile.Write(PathOf(file), content);
            _stored[file] = content;
        }

        StoredFile.Delete(PathOf(Journal));
        _journal = [];
    }

    private string PathOf(string file) => Path.Combine(_folder!, file);
}
