namespace Vantora.Data;

/// <summary>An item, or a pile of equal ones, wherever it lies.</summary>
internal sealed class Item
{
    public ItemDefinition? Definition { get; set; }
    public IReadOnlyList<ItemAttribute> Attributes { get; set; } = [];

    /// <summary>Attributes of a worn item of the character that the player looks at.</summary>
    public List<ItemAttribute>? DetailAttributes { get; set; }

    /// <summary>Its index where it lies.</summary>
    public int Slot { get; set; }
    public int Quantity { get; set; }
    public string InfoText { get; set; } = "";
    public string ContentText { get; set; } = "";

    /// <summary>How much its first attribute exceeds that of the worn item of the same kind.</summary>
    public int CompareValue { get; set; }

    /// <summary>Chosen to be combined.</summary>
    public bool IsChosen { get; set; }

    /// <summary>How many the player wants to sell or combine.</summary>
    public int ChosenQuantity { get; set; }

    /// <summary>Only piles with the same mark are put together in the chest.</summary>
    public bool StackMark { get; set; }

    /// <summary>Sorting the chest leaves it alone.</summary>
    public bool NoMerge { get; set; }

    public int MarketEntryId { get; set; }
    public SaleState SaleState { get; set; } = SaleState.None;
    public string SellerName { get; set; } = "";
    public int MarketFlag { get; set; }
    public int GoldPrice { get; set; }
    public int GemPrice { get; set; }

    /// <summary>Price in potential points.</summary>
    public long PointPrice { get; set; }

    /// <summary>Sold for <see cref="SaleSeconds"/> more.</summary>
    public bool IsTimedSale { get; set; }
    public int SaleSeconds { get; set; }

    /// <summary>Small image beside a timed sale; -1 for none.</summary>
    public int ExtraIcon { get; set; } = -1;
    public bool IsBlinking { get; set; }

    /// <summary>A further line of its description.</summary>
    public string ExtraLine { get; set; } = "";

    /// <summary>What the player sees himself wear when he chooses it in a shop; -1 leaves his own part.</summary>
    public int PreviewHead { get; private set; } = -1;
    public int PreviewBody { get; private set; } = -1;
    public int PreviewLeg { get; private set; } = -1;
    public int PreviewExtra { get; private set; } = -1;

    public bool IsWearable => Definition is { IsWearable: true };

    public bool HasAttribute(int id)
    {
        foreach (var attribute in Attributes)
        {
            if (attribute.Definition.AttrId == id)
                return true;
        }

        return false;
    }

    public void SetPreviewParts(int head, int body, int leg, int extra) =>
        (PreviewHead, PreviewBody, PreviewLeg, PreviewExtra) = (head, body, leg, extra);

    /// <summary>A copy for a picture of its wearer: it keeps what it is, not what it can do.</summary>
    public Item Clone() => new()
    {
        Definition = Definition,
        DetailAttributes = DetailAttributes is null ? null : [.. DetailAttributes],
        MarketEntryId = MarketEntryId,
        Slot = Slot,
        Quantity = Quantity,
        StackMark = StackMark,
        GoldPrice = GoldPrice,
        GemPrice = GemPrice,
        NoMerge = NoMerge,
    };
}

/// <summary>How the player's own item stands on the market.</summary>
internal enum SaleState
{
    None = -1,
    NotOnSale = 0,
    OnSale = 1,

    /// <summary>The money waits to be collected.</summary>
    Sold = 2,
}
