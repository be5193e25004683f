using Vantora.Client;

namespace Vantora.Core;

/// <summary>Records that every start leaves behind, so that the next one can tell what has changed.</summary>
internal static class StartRecords
{
    public const string ResourceVersionRecord = "ResVersion";

    private const string VersionRecord = "GameVersion";
    private const string LastZoomRecord = "lastZoomlevel";

    /// <summary>
    /// Notes version and zoom. After a change of either the downloaded pictures no longer fit: an empty resource version lets the
    /// next connection fetch the right ones.
    /// </summary>
    public static void Write(RecordStore records, int zoom)
    {
        if (records.LoadText(VersionRecord) != App.Version || records.LoadByte(LastZoomRecord) != zoom)
            records.SaveText(ResourceVersionRecord, "");
        records.SaveText(VersionRecord, App.Version);
        records.SaveByte(LastZoomRecord, zoom);
    }
}
