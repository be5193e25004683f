using System.Globalization;

namespace Vantora.Data;

/// <summary>One property of an item.</summary>
internal sealed record ItemAttribute(ItemAttributeDefinition Definition, int Param)
{
    /// <summary>Level of a collection card from which it counts; 0 for as soon as the card is there.</summary>
    public int ActivationLevel { get; init; }

    public string Describe() => Definition.Text.Replace("#", Param.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);

    public string FlagText() => Definition.Text.Replace("$", "", StringComparison.Ordinal);

    /// <summary>The attribute that the server means, or null when the client has no text for it.</summary>
    public static ItemAttribute? Create(IReadOnlyList<ItemAttributeDefinition> definitions, int id, int param)
    {
        // Hit points and KI in thousands.
        if (id is 22 or 23)
            (id, param) = (id - 16, param * 1000);
        return (uint)id < (uint)definitions.Count ? new ItemAttribute(definitions[id], param) : null;
    }
}

/// <summary>Attributes with a role of their own.</summary>
internal static class ItemAttributeIds
{
    public const int Badge1 = 34, Badge2 = 35, Badge3 = 36;
    public const int NameColour = 41;
    public const int Upgrade = 72;
    public const int StarsLit = 102, StarSlots = 107;
    public const int NewStarSlots = 195, NewStarsLit = 196;
    public const int StarsOfAttack = 50, StarsOfLife = 77;

    /// <summary>What is drawn as stars or written beside the name is no line of its own.</summary>
    public static bool IsSilent(int id) => id is Upgrade or NameColour or StarsLit or StarSlots or NewStarSlots or NewStarsLit;
}
