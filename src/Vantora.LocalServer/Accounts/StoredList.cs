using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Vantora.LocalServer.Accounts;

/// <summary>A list that all players share, as the archive keeps it.</summary>
internal sealed class StoredList<T> : List<T>
{
    public StoredList(Archive archive, string name, JsonTypeInfo<List<T>> form, Action<string> log)
    {
        string file = $"{name}/{name}.json";
        try
        {
            if (archive.Read(file) is { } stored)
                AddRange(JsonSerializer.Deserialize(stored, form) ?? []);
            archive.Keep(() => [(file, JsonSerializer.SerializeToUtf8Bytes(this, form))]);
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            log($"{file} can't be read, so it stays as it is and nothing new is kept: {e.Message}");
        }
    }
}
