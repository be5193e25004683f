namespace Vantora.Data;

/// <summary>A kind of villager.</summary>
internal sealed class NpcTemplate
{
    public string Name { get; init; } = "";
    public int HeadId { get; init; }
    public int BodyId { get; init; }
    public int LegId { get; init; }

    /// <summary>What can be chosen when talking to it: rows of a caption and its choices.</summary>
    public string[][] Menu { get; init; } = [];
}
