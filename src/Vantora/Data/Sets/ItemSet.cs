using Vantora.Client;
using Vantora.Core;
using Vantora.Data.Tables;

namespace Vantora.Data.Sets;

/// <summary>
/// Items and their attributes. They come in several messages, each stored as it came: the attributes, the definitions, and
/// further definitions, which end a download. Attributes and rows of changing heads may come at any time.
/// </summary>
internal sealed class ItemSet(GameClient client) : DataSet(client, "VTitemVersion")
{
    private static readonly ItemTableKind[] Kinds = Enum.GetValues<ItemTableKind>();

    /// <summary>Read, but not in use until the further ones are there.</summary>
    private ItemDefinitionTable? _definitions;

    public void Receive(DataReader message)
    {
        byte[] data = message.ReadBytes(message.Available);
        var reader = new DataReader(data);
        int version = reader.ReadByte();
        var kind = (ItemTableKind)reader.ReadUnsignedByte();
        if (!Kinds.Contains(kind))
            return;
        bool isNeeded = IsNeeded(kind);
        if (isNeeded)
            BeginStoring();
        Read(kind, reader);
        Client.Records.SaveRecord(RecordOf(kind), data);
        if (kind == ItemTableKind.FurtherDefinitions || (isNeeded && !IsAwaited))
            Complete(version, isWhole: HasAll(version) && (_definitions is null || Load()));   // definitions may come behind the further ones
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
            else if (IsNeeded(kind))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>The set is incomplete without it.</summary>
    private static bool IsNeeded(ItemTableKind kind) => kind <= ItemTableKind.FurtherDefinitions;

    /// <summary>All that is needed is stored in one version.</summary>
    private bool HasAll(int version) =>
        Array.TrueForAll(Kinds, kind => !IsNeeded(kind) || (Client.Records.LoadRecord(RecordOf(kind)) is { } data && (sbyte)data[0] == version));

    private static string RecordOf(ItemTableKind kind) => $"VTitem{(int)kind}";

    private void Read(ItemTableKind kind, DataReader data)
    {
        switch (kind)
        {
            case ItemTableKind.Attributes:
                Tables.ItemAttributes = ItemTables.ReadAttributes(data);
                break;
            case ItemTableKind.Definitions:
                _definitions = new ItemDefinitionTable(ItemTables.ReadDefinitions(data));
                break;
            case ItemTableKind.FurtherDefinitions:
                var definitions = _definitions ?? Tables.Items;
                definitions.Put(ItemTables.ReadFurtherDefinitions(data));
                (Tables.Items, _definitions) = (definitions, null);
                break;
            case ItemTableKind.AnimatedHeads:
                Tables.AnimatedHeads = ItemTables.ReadHeads(data);
                break;
            case ItemTableKind.AnimatedNpcHeads:
                Tables.AnimatedNpcHeads = ItemTables.ReadHeads(data);
                break;
        }
    }
}
