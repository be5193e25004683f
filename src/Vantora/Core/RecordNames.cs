using System.Globalization;
using System.Text;

namespace Vantora.Core;

/// <summary>
/// Which file of a folder holds which record. Names may be anything that a server or a player wrote. Plain ones are file names
/// as they are; in others every unusual character becomes "%" and its code, so that no name leaves the folder.
/// </summary>
internal sealed class RecordNames(string folder)
{
    private const int LongestPlain = 200;

    /// <summary>Names that Windows keeps for devices, whatever ending follows.</summary>
    private static readonly HashSet<string> Devices = new(
        ["CON", "PRN", "AUX", "NUL", .. "COM LPT".Split(' ').SelectMany(port => Enumerable.Range(0, 10).Select(i => port + i))], StringComparer.OrdinalIgnoreCase);

    /// <summary>The files that are there or were asked for.</summary>
    private readonly HashSet<string> _files = [];

    /// <summary>The same for systems that take "Hoa" and "hoa" for one file: the record that comes later gets another one.</summary>
    private readonly HashSet<string> _taken = new(StringComparer.OrdinalIgnoreCase);

    private readonly Lock _using = new();

    public string PathOf(string name)
    {
        string file = Encode(name), apart = EncodeAll(name);
        lock (_using)
        {
            if (_files.Count == 0)
                Note(ReadFolder());
            bool isOpen = _files.Contains(file) || !(_taken.Contains(file) || IsDevice(file));
            if (!isOpen || _files.Contains(apart))
                file = apart;
            Note([file]);
        }

        return Path.Combine(folder, file);
    }

    /// <summary>The names of all records that have a file.</summary>
    public IEnumerable<string> Stored() => ReadFolder().Select(Uri.UnescapeDataString);

    internal static string Encode(string name) =>
        IsPlain(name) ? name : name.Length == 0 ? "%" : Encode(name, b => char.IsAsciiLetterOrDigit((char)b) || b is (byte)'_' or (byte)'-');

    /// <summary>Windows would write to a device instead of a file of this name.</summary>
    internal static bool IsDevice(string file) => Devices.Contains(file.Split('.')[0]);

    private static string EncodeAll(string name) => Encode(name, _ => false);

    private static string Encode(string name, Predicate<byte> isKept)
    {
        var result = new StringBuilder();
        foreach (byte b in Encoding.UTF8.GetBytes(name))
        {
            if (isKept(b))
                result.Append((char)b);
            else
                result.Append('%').Append(b.ToString("X2", CultureInfo.InvariantCulture));
        }

        return result.ToString();
    }

    private static bool IsPlain(string name) =>
        name.Length is > 0 and <= LongestPlain && name[0] != '.' && name[^1] != '.' && !StoredFile.IsOwn(name) &&
        name.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-' or '.');

    private void Note(IEnumerable<string> files)
    {
        foreach (string file in files)
        {
            _files.Add(file);
            _taken.Add(file);
        }
    }

    private IEnumerable<string> ReadFolder()
    {
        if (!Directory.Exists(folder))
            return [];
        StoredFile.RemoveUnfinished(folder, TimeSpan.FromHours(1));
        return Directory.EnumerateFiles(folder).Select(path => Path.GetFileName(path)).Where(file => !StoredFile.IsOwn(file));
    }
}
