using System.Globalization;
using Vantora.Data;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.Panels.Items;

/// <summary>What cells and rows write about an item, put together once for it.</summary>
internal sealed class ItemText
{
    private ItemText(Item item, int comparison)
    {
        Item = item;
        IsWeaker = comparison < 0 && item.Attributes.Count > 0 && item.Definition?.DefType != ItemType.Costume;
        Name = item.Definition?.Name ?? "";
        foreach (var attribute in item.Attributes)
        {
            switch (attribute.Definition.AttrId)
            {
                case ItemAttributeIds.Upgrade:
                    Level = "+" + Plain(attribute.Param);
                    break;
                case ItemAttributeIds.StarsLit:
                    Stars = Plain(attribute.Param);
                    break;
                case ItemAttributeIds.NameColour when attribute.Param is >= 1 and <= 4:
                    Rank = attribute.Param;
                    break;
            }
        }

        if (Level.Length > 0)
            Name += $" [{Level}]";
        NumberedName = $"[{item.Definition?.DefId}] {Name}";
        Values = string.Join(", ", item.Attributes.Where(static a => !ItemAttributeIds.IsSilent(a.Definition.AttrId)).Select(ValueOf).Where(static text => text.Length > 0).Take(2));
        if (Values.Length == 0)
            Values = MarkedRow.Unmark(item.Definition?.Description ?? "").Replace('\n', ' ');
        Amount = item.Quantity > 1 ? Plain(item.Quantity) : "";
        Pile = "x" + Texts.FormatGrouped(item.Quantity);
        _quantity = item.Quantity;
        _attributes = item.Attributes;
    }

    private readonly int _quantity;
    private (int Room, string Text) _fitted = (-1, ""), _fittedName = (-1, "");
    private readonly IReadOnlyList<ItemAttribute> _attributes;

    public Item Item { get; }
    public string Name { get; }

    /// <summary>With the number by which players talk about it.</summary>
    public string NumberedName { get; }

    /// <summary>Its first two attributes; of a thing without any, what it is.</summary>
    public string Values { get; }
    public string Level { get; } = "";
    public string Stars { get; } = "";
    public string Amount { get; }
    public string Pile { get; }

    /// <summary>0 for most, 1 to 4 for what its name is coloured after.</summary>
    public int Rank { get; }

    /// <summary>The player wears something better.</summary>
    public bool IsWeaker { get; }

    /// <summary>As much of <see cref="Values"/> as has room.</summary>
    public string ValuesIn(GameFont font, int room) => Fit(ref _fitted, Values, font, room);

    /// <summary>As much of <see cref="Name"/> as has room.</summary>
    public string NameIn(GameFont font, int room) => Fit(ref _fittedName, Name, font, room);

    /// <summary>The texts of an item: the last ones, unless they were made for another one or it has changed.</summary>
    public static ItemText? For(Item? item, Func<Item, int> compare, ItemText? last)
    {
        if (item is null)
            return null;
        return last?.Item == item && last._quantity == item.Quantity && last._attributes == item.Attributes ? last : new ItemText(item, compare(item));
    }

    private static string Fit(ref (int Room, string Text) fitted, string text, GameFont font, int room)
    {
        if (fitted.Room != room)
            fitted = (room, font.Fit(text, room));
        return fitted.Text;
    }

    /// <summary>What is only there or not has no number.</summary>
    private static string ValueOf(ItemAttribute attribute) =>
        !attribute.Definition.Text.StartsWith('$') ? attribute.Describe() : attribute.Param == 1 ? attribute.FlagText() : "";

    private static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);
}
