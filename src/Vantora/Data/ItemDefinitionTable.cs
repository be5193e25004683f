namespace Vantora.Data;

/// <summary>All item definitions by id.</summary>
internal sealed class ItemDefinitionTable
{
    private readonly Dictionary<short, ItemDefinition> _definitions = [];

    public ItemDefinitionTable(params IEnumerable<ItemDefinition> definitions) => Put(definitions);

    /// <summary>A later definition of the same id replaces the earlier one.</summary>
    public void Put(params IEnumerable<ItemDefinition> definitions)
    {
        foreach (var definition in definitions)
            _definitions[(short)definition.DefId] = definition;
    }

    public ItemDefinition? Get(int id) => _definitions.GetValueOrDefault((short)id);
}
