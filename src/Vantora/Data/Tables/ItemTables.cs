using Vantora.Core;

namespace Vantora.Data.Tables;

/// <summary>
/// The kinds of messages in which the server tells about items. They come one after the other; the further definitions end a set.
/// </summary>
internal enum ItemTableKind
{
    Attributes = 0,
    Definitions = 1,
    FurtherDefinitions = 2,
    AnimatedHeads = 100,
    AnimatedNpcHeads = 101,
}

/// <summary>Reads what follows the version and the kind.</summary>
internal static class ItemTables
{
    public static ItemAttributeDefinition[] ReadAttributes(DataReader data)
    {
        int id = 0;
        return data.ReadArray(data.ReadUnsignedByte(), d =>
        {
            var definition = new ItemAttributeDefinition(id++, d.ReadUTF());
            d.ReadByte();   // its kind
            return definition;
        });
    }

    public static ItemDefinition[] ReadDefinitions(DataReader data)
    {
        int count = data.ReadShort();
        return ReadDefinitions(data, 0, count);
    }

    public static ItemDefinition[] ReadFurtherDefinitions(DataReader data)
    {
        int first = data.ReadShort(), end = data.ReadShort();
        return ReadDefinitions(data, first, end - first);
    }

    /// <summary>Heads that are shown in turn, each row under its first.</summary>
    public static int[][] ReadHeads(DataReader data) =>
        data.ReadArray(data.ReadShort(), static row => row.ReadArray(row.ReadByte(), static d => (int)d.ReadShort()));

    private static ItemDefinition[] ReadDefinitions(DataReader data, int firstId, int count)
    {
        int id = firstId;
        return data.ReadArray(Math.Max(0, count), d =>
        {
            int type = d.ReadByte(), classLimit = d.ReadByte();
            string name = d.ReadUTF(), description = d.ReadUTF();
            d.ReadByte();   // a level: what an item asks for is power
            return new ItemDefinition
            {
                DefId = id++,
                DefType = (ItemType)type,
                ClassLimit = classLimit,
                Name = name,
                Description = description,
                PowerRequired = d.ReadInt(),
                IconId = d.ReadShort(),
                PartId = d.ReadShort(),
                IsStackable = d.ReadBoolean(),
            };
        });
    }
}
