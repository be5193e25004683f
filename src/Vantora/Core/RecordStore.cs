using System.Collections.Concurrent;
using System.Text;

namespace Vantora.Core;

/// <summary>
/// One client's stored records: named byte arrays, each a file in the client's folder. A record is replaced as a whole, so
/// whatever ends the program leaves the old or the new one.
/// </summary>
/// <param name="folder">Where the files lie.</param>
/// <param name="log">Hears of failures.</param>
/// <param name="runBeside">Writes replaceable records beside the game; null writes them at once.</param>
internal sealed class RecordStore(string folder, Log log, Action<Action>? runBeside = null)
{
    private const string Unfinished = ".new";
    private readonly Lock _writing = new();

    /// <summary>Replaceable records on their way to the disk.</summary>
    private readonly ConcurrentDictionary<string, byte[]> _unwritten = [];

    public string Folder { get; } = folder;

    /// <summary>The bytes of a record; null when it is missing, empty or unreadable.</summary>
    public byte[]? LoadRecord(string name)
    {
        if (_unwritten.TryGetValue(name, out byte[]? latest))
            return [.. latest];
        try
        {
            string path = PathOf(name);
            if (!File.Exists(path))
                return null;
            byte[] data = File.ReadAllBytes(path);
            return data.Length == 0 ? null : data;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Failure($"Reading record {name}", e);
            return null;
        }
    }

    public bool SaveRecord(string name, ReadOnlySpan<byte> data) => Save(name, data, waitsForDisk: true);

    /// <summary>Saves what the server would send again. A crowd brings hundreds of pictures at once; a slow disk must not hold them up.</summary>
    public void SaveReplaceable(string name, ReadOnlySpan<byte> data)
    {
        byte[] latest = [.. data];
        _unwritten[name] = latest;
        if (runBeside is null)
            Write();
        else
            runBeside(Write);

        void Write()
        {
            if (_unwritten.GetValueOrDefault(name) != latest)
                return;
            Save(name, latest, waitsForDisk: false);
            _unwritten.TryRemove(KeyValuePair.Create(name, latest));
        }
    }

    public string? LoadText(string name)
    {
        if (LoadRecord(name) is not { } data)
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

    public void SaveText(string name, string text)
    {
        var writer = new DataWriter();
        writer.WriteUTF(text);
        SaveRecord(name, writer.Written);
    }

    /// <summary>A one-byte record as a signed value; −1 when it is missing.</summary>
    public int LoadByte(string name) => LoadRecord(name) is { } data ? (sbyte)data[0] : -1;

    public void SaveByte(string name, int value) => SaveRecord(name, [(byte)value]);

    public void DeleteRecord(string name)
    {
        _unwritten.TryRemove(name, out _);
        try
        {
            File.Delete(PathOf(name));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Failure($"Deleting record {name}", e);
        }
    }

    /// <summary>Names of all records that begin with a text.</summary>
    public IEnumerable<string> NamesFrom(string start) => Directory.Exists(Folder)
        ? Directory.EnumerateFiles(Folder).Select(path => DecodeName(Path.GetFileName(path))).Where(name => name.StartsWith(start, StringComparison.Ordinal))
        : [];

    private bool Save(string name, ReadOnlySpan<byte> data, bool waitsForDisk)
    {
        try
        {
            string path = PathOf(name);
            lock (_writing)
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                using (var file = new FileStream(path + Unfinished, FileMode.Create, FileAccess.Write))
                {
                    file.Write(data);
                    file.Flush(waitsForDisk);
                }

                File.Move(path + Unfinished, path, overwrite: true);
            }

            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Failure($"Writing record {name}", e);
            return false;
        }
    }

    private string PathOf(string name) => Path.Combine(Folder, EncodeName(name));

    /// <summary>
    /// Names may hold anything a server or a player wrote. Plain ones are file names as they are; every other character becomes
    /// "%" and its code, so that no name leaves the folder or meets another one.
    /// </summary>
    internal static string EncodeName(string name)
    {
        if (IsPlain(name))
            return name;
        var result = new StringBuilder();
        foreach (byte b in Encoding.UTF8.GetBytes(name))
        {
            if (char.IsAsciiLetterOrDigit((char)b) || b is (byte)'_' or (byte)'-')
                result.Append((char)b);
            else
                result.Append('%').Append(b.ToString("X2", System.Globalization.CultureInfo.InvariantCulture));
        }

        return result.Length > 0 ? result.ToString() : "%";
    }

    private static string DecodeName(string file) => Uri.UnescapeDataString(file);

    private static bool IsPlain(string name)
    {
        if (name.Length is 0 or > 200 || name[0] == '.' || name.EndsWith('.') || name.EndsWith(Unfinished, StringComparison.Ordinal))
            return false;
        foreach (char c in name)
        {
            if (!char.IsAsciiLetterOrDigit(c) && c is not ('_' or '-' or '.'))
                return false;
        }

        return true;
    }
}
