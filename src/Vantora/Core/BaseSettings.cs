using Vantora.Client;

namespace Vantora.Core;

/// <summary>Records that every start leaves behind, so that the next one can tell what has changed.</summary>
internal static class BaseSettings
{
    public const string ZoomRecord = "customZoomLevel";
    public const string ResourceVersionRecord = "ResVersion";

    /// <summary>1 after the player chose the small window.</summary>
    public const string WindowRecord = "levelScreenKN";
    private const string VersionRecord = "GameVersion";
    private const string LastZoomRecord = "lastZoomlevel";

    private static readonly string[] OnAtFirst = ["isPaintAura", "isPaintAura2", "EffSkillBoss", "EffSkillMob", "isSoundStartGame"];

    /// <summary>
    /// Notes version and zoom, and gives the other settings a value where they have none. After a change of either the
    /// downloaded pictures no longer fit: an empty resource version lets the next connection fetch the right ones.
    /// </summary>
    public static void Write(RecordStore records, int zoom)
    {
        if (records.LoadText(VersionRecord) != App.Version || records.LoadByte(LastZoomRecord) != zoom)
            records.SaveText(ResourceVersionRecord, "");
        records.SaveText(VersionRecord, App.Version);
        records.SaveByte(LastZoomRecord, zoom);
        foreach (string name in OnAtFirst)
            SaveMissing(records, name, 1);
        SaveMissing(records, "lowGraphic", records.LoadByte(WindowRecord) == 1 ? 1 : 0);
        SaveMissing(records, ZoomRecord, 0);
    }

    private static void SaveMissing(RecordStore records, string name, int value)
    {
        if (records.LoadByte(name) < 0)
            records.SaveByte(name, value);
    }
}
