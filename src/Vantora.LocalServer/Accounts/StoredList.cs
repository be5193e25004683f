using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Vantora.LocalServer.Accounts;

/// <summary>A list that all players share, as the archive keeps it. A damaged one is put aside and begins anew.</summary>
internal sealed class StoredList<T> : List<T>
{
    /// <param name="archive">Keeps it.</param>
    /// <param name="name">Its file.</param>
    /// <param name="form">How it is written.</param>
    /// <param name="log">Hears of damage.</param>
    /// <param name="loss">What players read when the list was damaged; null when they miss nothing.</param>
    public StoredList(Archive archive, string name, JsonTypeInfo<List<T>> form, Action<string> log, string? loss = null)
    {
        string file = $"{name}/{name}.json";
        try
        {
            if (archive.Read(file) is { } stored)
                AddRange(JsonSerializer.Deserialize(stored, form) ?? []);
        }
        catch (JsonException e)
        {
            string aside = archive.PutAside(file);
            log($"{file} is damaged and lies in {aside} now: {e.Message}");
            if (loss is not null)
                archive.Losses.Add($"{loss}. Bản hỏng được cất trong tệp {aside}");
        }

        archive.Keep(() => [(file, JsonSerializer.SerializeToUtf8Bytes(this, form))]);
    }
}
