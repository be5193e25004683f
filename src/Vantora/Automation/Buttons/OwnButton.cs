using System.Globalization;
using Vantora.Automation.Actions;
using Vantora.Client;
using Vantora.Data;
using Vantora.Draw;

namespace Vantora.Automation.Buttons;

/// <summary>A button that the player has made: it shows letters of his own, or a thing that it uses.</summary>
internal sealed class OwnButton : RoundButton
{
    public const char Separator = '-';

    private readonly ActionId _action;
    private readonly string _letters, _title;
    private readonly int _itemId;

    /// <param name="text">Letters, or the number of a kind of things.</param>
    /// <param name="isLabel">A number, too, is meant as letters.</param>
    /// <param name="slot">Where it stands among the others.</param>
    public OwnButton(GameClient client, string text, bool isLabel, ActionId action, int slot)
        : base(client)
    {
        _action = action;
        _letters = isLabel || !int.TryParse(text, CultureInfo.InvariantCulture, out _itemId) ? text.ToUpperInvariant() : "";
        Label = _letters.Length > 0 ? _letters : $"P{slot + 1}";
        _title = _letters.Length > 0 ? $"Phím {_letters}" : _itemId > 0 ? $"Vật phẩm {_itemId}" : $"Phím {slot + 1}";
        Picture = client.Images.Load("mainImage/btnNut");
        PressedPicture = client.Images.Load("mainImage/btnNutF");
    }

    /// <summary>Its middle, as the player wants it.</summary>
    public int X { get; set; }
    public int Y { get; set; }

    /// <summary>How the menu of the player's own buttons calls it.</summary>
    public string Caption => $"Phím {(_letters.Length > 0 ? _letters : _itemId)}";

    public override string Title => Item is { Name.Length: > 0 } item ? item.Name : _title;
    public override string Label { get; }
    public override int IconId => Item?.IconId ?? 0;
    public override TextureImage? Picture { get; }
    public override TextureImage? PressedPicture { get; }
    public override bool Shines => true;

    /// <summary>It says what the player chose for his chat button.</summary>
    public bool IsChat => _action == ActionId.ButtonChat;

    /// <summary>As records keep it.</summary>
    public string Text => string.Create(CultureInfo.InvariantCulture, $"{_letters}{Separator}{_itemId}{Separator}{(int)_action}{Separator}{X}{Separator}{Y}");

    private ItemDefinition? Item => _letters.Length == 0 ? Client.Data.Items.Get(_itemId) : null;

    /// <summary>A stored button; null when the text is none.</summary>
    public static OwnButton? Parse(GameClient client, string text, int slot)
    {
        if (text.Split(Separator) is not [var letters, var item, var action, var x, var y, ..]
            || !TryRead(action, out int id) || !TryRead(x, out int left) || !TryRead(y, out int top))
            return null;
        bool isLabel = letters.Length > 0;
        return new OwnButton(client, isLabel ? letters : item, isLabel, (ActionId)id, slot) { X = left, Y = top };

        static bool TryRead(string field, out int number) => int.TryParse(field, CultureInfo.InvariantCulture, out number);
    }

    public override void Press()
    {
        if (_action != ActionId.UseItem)
            Perform(_action);
        else if (Item is not null && Client.Player.Bag.Has(_itemId))
            Client.Automation.BagShortcuts.Use(_itemId);
    }
}
