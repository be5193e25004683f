using Vantora.Client;
using Vantora.Core;
using Vantora.Data.Tables;

namespace Vantora.Data.Sets;

/// <summary>
/// Items and their attributes. They come in several messages, each stored as it came: the attributes, the definitions, and
/// further definitions, which complete the set. Rows of changing heads may come at any time.
/// </summary>
internal sealed class ItemSet(GameClient client) : DataSet(client, "VTitemVersion")
{
    private static readonly ItemTableKind[] Kinds = Enum.GetValues<ItemTableKind>();

    /// <summary>Read, but not in use until the set is complete.</summary>
    private ItemAttributeDefinition[]? _attributes;
    private ItemDefinitionTable? _definitions;

    public void Receive(DataReader message)
    {
        byte[] data = message.ReadBytes(message.Available);
        var reader = new DataReader(data);
        int version = reader.ReadByte();
        var kind = (ItemTableKind)reader.ReadUnsignedByte();
        if (!Kinds.Contains(kind))
            return;
        if (kind <= ItemTableKind.FurtherDefinitions)
            BeginStoring();
        Read(kind, reader);
        bool isStored = Client.Records.SaveRecord(RecordOf(kind), data);
        if (kind == ItemTableKind.FurtherDefinitions)
            Complete(version, isWhole: Apply() && isStored);
    }

    protected override void Request() => Client.Requests.RequestItemTemplates();

    protected override bool Load()
    {
        foreach (var kind in Kinds)
        {
            if (LoadTable(RecordOf(kind)) is { } data)
            {
                var reader = new DataReader(data);
                reader.ReadShort();   // version and kind
                Read(kind, reader);
            }
            else if (kind <= ItemTableKind.FurtherDefinitions)
            {
                return false;
            }
        }

        return Apply();
    }

    private static string RecordOf(ItemTableKind kind) => $"VTitem{(int)kind}";

    private void Read(ItemTableKind kind, DataReader data)
    {
        switch (kind)
        {
            case ItemTableKind.Attributes:
                _attributes = ItemTables.ReadAttributes(data);
                break;
            case ItemTableKind.Definitions:
                _definitions = new ItemDefinitionTable(ItemTables.ReadDefinitions(data));
                break;
            case ItemTableKind.FurtherDefinitions:
                (_definitions ?? Tables.Items).Put(ItemTables.ReadFurtherDefinitions(data));
                break;
            case ItemTableKind.AnimatedHeads:
                Tables.AnimatedHeads = ItemTables.ReadHeads(data);
                break;
            case ItemTableKind.AnimatedNpcHeads:
                Tables.AnimatedNpcHeads = ItemTables.ReadHeads(data);
                break;
        }
    }

    /// <summary>Puts the new tables in place of the old ones; false when one of them hasn't come.</summary>
    private bool Apply()
    {
        bool isWhole = _attributes is not null && _definitions is not null;
        Tables.ItemAttributes = _attributes ?? Tables.ItemAttributes;
        Tables.Items = _definitions ?? Tables.Items;
        (_attributes, _definitions) = (null, null);
        return isWhole;
    }
}
