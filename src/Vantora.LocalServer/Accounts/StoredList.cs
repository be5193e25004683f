using System.Text.Json;

namespace Vantora.LocalServer.Accounts;

/// <summary>A list that all players share: in memory, and in a file when there is a folder for it.</summary>
internal sealed class StoredList<T> : List<T>
{
    private readonly string? _file;

    public StoredList(string? folder, string name, Action<string> log)
    {
        if (folder is null)
            return;
        _file = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, name)).FullName, name + ".json");
        try
        {
            if (File.Exists(_file))
                AddRange(JsonSerializer.Deserialize<List<T>>(File.ReadAllText(_file)) ?? []);
        }
        catch (Exception e) when (e is JsonException or IOException)
        {
            log($"{name} can't be read: {e.Message}");
        }
    }

    public void Save()
    {
        if (_file is null)
            return;
        // Written beside the old file first, so that a crash never leaves half a list.
        File.WriteAllText(_file + ".new", JsonSerializer.Serialize<List<T>>(this));
        File.Move(_file + ".new", _file, overwrite: true);
    }
}
