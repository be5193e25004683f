using Vantora.Core;

namespace Vantora.Data.Tables;

/// <summary>The names of all maps, and the kinds of villagers and monsters on them.</summary>
internal sealed record MapTables(string[] MapNames, NpcTemplate[] NpcTemplates, MobTemplate[] MobTemplates)
{
    /// <summary>Reads what follows the version.</summary>
    public static MapTables Read(DataReader data) => new(
        data.ReadArray(data.ReadUnsignedByte(), static d => d.ReadUTF()),
        data.ReadArray(data.ReadByte(), ReadNpc),
        data.ReadArray(data.ReadByte(), ReadMob));

    private static NpcTemplate ReadNpc(DataReader data) => new()
    {
        Name = data.ReadUTF(),
        HeadId = data.ReadShort(),
        BodyId = data.ReadShort(),
        LegId = data.ReadShort(),
        Menu = data.ReadArray(data.ReadByte(), static row => row.ReadArray(row.ReadByte(), static d => d.ReadUTF())),
    };

    private static MobTemplate ReadMob(DataReader data) => new()
    {
        Movement = data.ReadByte() switch { 2 or 3 => MobMovement.Walk, var movement => (MobMovement)movement },
        Name = data.ReadUTF(),
        Hp = data.ReadInt(),
        Range = data.ReadByte(),
        Speed = data.ReadByte(),
        ProjectileEffectId = data.ReadByte(),
    };
}
