using System.Globalization;

namespace Vantora.Core.Settings;

/// <summary>The forms in which records keep settings.</summary>
internal static class SettingRecords
{
    /// <summary>For settings that no record keeps.</summary>
    public static readonly Action Nowhere = static () => { };

    /// <summary>The setting ends with the program. Every other one has a record.</summary>
    public static T Forgotten<T>(this T setting)
        where T : Setting
    {
        setting.KeepWith(Nowhere);
        return setting;
    }

    /// <summary>
    /// A record of one byte. A missing one is written at once, so that the player keeps the value if a later version starts
    /// with another.
    /// </summary>
    public static T InByte<T>(this T setting, RecordStore records, string name)
        where T : Setting
    {
        if (setting.KeepWith(Save))
        {
            int stored = records.LoadByte(name, out string? heldFile);
            if (stored >= 0)
                setting.Read(stored.ToString(CultureInfo.InvariantCulture));
            else if (heldFile is null)
                Save();
        }

        return setting;

        void Save() => records.SaveByte(name, int.Parse(setting.Text, CultureInfo.InvariantCulture));
    }

    public static T InText<T>(this T setting, RecordStore records, string name)
        where T : Setting
    {
        if (setting.KeepWith(() => records.SaveText(name, setting.Text)) && records.LoadText(name) is { } stored)
            setting.Read(stored);
        return setting;
    }

    /// <summary>Writes the records that keep these settings, each of them once.</summary>
    public static void Save(IEnumerable<Setting> settings)
    {
        foreach (var setting in settings.DistinctBy(static setting => setting.Record))
            setting.Save();
    }

    /// <summary>
    /// Many settings in one text, by their order. A short text leaves the others as they are; a setting that another record keeps
    /// is written into this one, too, but never read from it.
    /// </summary>
    public static void InList(IReadOnlyList<Setting> settings, RecordStore records, string name, bool endsWithSeparator)
    {
        const char Separator = ';';
        string[] stored = records.LoadText(name) is { Length: > 0 } text ? text.Split(Separator) : [];
        for (int i = 0; i < settings.Count; i++)
        {
            if (settings[i].KeepWith(Save) && i < stored.Length)
                settings[i].Read(stored[i]);
        }

        void Save()
        {
            string values = string.Join(Separator, settings.Select(static setting => setting.Text));
            records.SaveText(name, endsWithSeparator ? values + Separator : values);
        }
    }
}
