using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Vantora.Core;

namespace Vantora.LocalServer.Accounts;

/// <summary>A list that all players share: in memory, and in a file when there is a folder for it.</summary>
internal sealed class StoredList<T> : List<T>
{
    private readonly string? _file;
    private readonly JsonTypeInfo<List<T>> _form;
    private readonly Action<string> _log;

    public StoredList(string? folder, string name, JsonTypeInfo<List<T>> form, Action<string> log)
    {
        (_form, _log) = (form, log);
        if (folder is null)
            return;
        _file = Path.Combine(folder, name, name + ".json");
        try
        {
            if (StoredFile.Read(_file) is { } stored)
                AddRange(JsonSerializer.Deserialize(stored, form) ?? []);
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            log($"{_file} can't be read, so it stays as it is and nothing new is kept: {e.Message}");
            _file = null;
        }
    }

    public void Save()
    {
        if (_file is null)
            return;
        try
        {
            StoredFile.Write(_file, JsonSerializer.SerializeToUtf8Bytes(this, _form));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log($"{_file} can't be written: {e.Message}");
        }
    }
}
