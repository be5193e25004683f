namespace Vantora.Data;

/// <summary>What all items of one kind have in common.</summary>
internal sealed class ItemDefinition
{
    public int DefId { get; init; }
    public ItemType DefType { get; init; }

    /// <summary>The people that it is made for, 0 to 2; other values leave it to all.</summary>
    public int ClassLimit { get; init; }
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";
    public int Level { get; init; }
    public int IconId { get; init; }

    /// <summary>Body part that it puts on whoever wears it.</summary>
    public int PartId { get; init; }
    public bool IsStackable { get; init; }
    public int PowerRequired { get; init; }

    public bool IsWearable => DefType is ItemType.Top or ItemType.Legs or (ItemType)2 or (ItemType)3 or (ItemType)4 or (ItemType)5
        or (ItemType)11 or ItemType.Mount or (ItemType)32 or (ItemType)35;

    public bool IsMoney => DefType is ItemType.Money1 or ItemType.Money2 or ItemType.Money3;
}

/// <summary>The kinds of items that mean something to the client; the server knows more.</summary>
internal enum ItemType
{
    Top = 0,
    Legs = 1,

    /// <summary>Worn, but never compared with what is worn.</summary>
    Incomparable = 5,
    Bean = 6,

    /// <summary>Belongs to a task and leaves the bag with it.</summary>
    Task = 8,
    Money1 = 9,
    Money2 = 10,

    /// <summary>Lies on the ground in a ring of light.</summary>
    Ring = 22,
    Mount = 23,
    Mount2 = 24,
    Money3 = 34,
}

/// <summary>Says what an attribute does; "#" stands for its value, and "$" at the start marks one that is on or off.</summary>
internal sealed record ItemAttributeDefinition(int AttrId, string Text, int Kind);
