namespace Vantora.Data;

/// <summary>All item definitions by id.</summary>
internal sealed class ItemDefinitionTable
{
    private readonly Dictionary<short, ItemDefinition> _definitions = [];

    /// <summary>A later definition of the same id replaces the earlier one.</summary>
    public void Put(ItemDefinition definition) => _definitions[(short)definition.DefId] = definition;

    public ItemDefinition? Get(int id) => _definitions.GetValueOrDefault((short)id);
}
