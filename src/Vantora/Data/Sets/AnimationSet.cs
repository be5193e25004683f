using Vantora.Client;
using Vantora.Core;
using Vantora.Data.Tables;

namespace Vantora.Data.Sets;

/// <summary>What figures, skills and projectiles are drawn from: six tables in one message, each stored by itself.</summary>
internal sealed class AnimationSet(GameClient client) : DataSet(client, "VTdataVersion")
{
    private static readonly string[] Records = ["VT_dart", "VT_arrow", "VT_effect", "VT_image", "VT_part", "VT_skill"];

    private FrameSet[] _skillAnims = [];

    public void Receive(DataReader message)
    {
        int version = message.ReadByte();
        var tables = Records.Select(_ => message.ReadByteArray()).ToArray();
        BeginStoring();
        bool isStored = true;
        for (int i = 0; i < Records.Length; i++)
            isStored &= tables[i] is { } table && Client.Records.SaveRecord(Records[i], table);
        // Of a damaged set, whatever can be read is better than nothing until the next sign-in.
        Complete(version, isWhole: Read(acceptsDamage: true) && isStored);
    }

    /// <summary>Gives the animations of skills their places, as soon as it is known how many skills there are.</summary>
    public void ArrangeSkillAnims() => Tables.SkillAnims = AnimationTables.ArrangeSkillAnims(_skillAnims, Tables.Skills.Count);

    protected override void Request() => Client.Requests.RequestDataTables();

    protected override bool Load() => Read(acceptsDamage: false);

    /// <summary>Reads all tables from the records and puts them in place of the old ones; false when any of them is missing or damaged.</summary>
    private bool Read(bool acceptsDamage)
    {
        bool isWhole = LoadTable("VT_image") is not null && Client.SmallImages.ReadPlaces();
        var darts = Read("VT_dart", AnimationTables.ReadDart, ref isWhole);
        var projectiles = Read("VT_arrow", AnimationTables.ReadProjectile, ref isWhole);
        var smallAnims = Read("VT_effect", AnimationTables.ReadSmallAnim, ref isWhole);
        var parts = Read("VT_part", AnimationTables.ReadPart, ref isWhole);
        var skillAnims = Read("VT_skill", AnimationTables.ReadSkillAnim, ref isWhole);
        if (!isWhole && !acceptsDamage)
            return false;
        Tables.Darts = darts ?? Tables.Darts;
        Tables.ProjectileSets = projectiles ?? Tables.ProjectileSets;
        Tables.SmallAnims = smallAnims ?? Tables.SmallAnims;
        Tables.Parts = parts ?? Tables.Parts;
        _skillAnims = skillAnims ?? _skillAnims;
        return isWhole;
    }

    /// <summary>The entries of a table up to the first that can't be read; null when there are none.</summary>
    private T[]? Read<T>(string record, Func<DataReader, T> readEntry, ref bool isWhole)
    {
        var entries = new List<T>();
        try
        {
            var data = new DataReader(LoadTable(record));
            for (int left = data.ReadShort(); left > 0; left--)
                entries.Add(readEntry(data));
            return [.. entries];
        }
        catch (Exception e) when (e is EndOfDataException or InvalidDataException)
        {
            Client.Log.Failure($"Reading {record}", e);
            isWhole = false;
            return entries.Count > 0 ? [.. entries] : null;
        }
    }
}
