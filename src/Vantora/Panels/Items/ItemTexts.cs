using Vantora.Client;
using Vantora.Data;

namespace Vantora.Panels.Items;

/// <summary>The texts of a whole list of items, kept for as long as the items stay the same.</summary>
/// <param name="client">Who reads them: they say whether he wears something better.</param>
/// <param name="itemAt">The list; null where nothing lies.</param>
internal sealed class ItemTexts(GameClient client, Func<int, Item?> itemAt)
{
    private readonly Func<Item, int> _compare = item => client.MyChar.Outfit.Compare(item);
    private ItemText?[] _texts = [];

    /// <summary>Nothing yet for places that the list has only just got: the server may lengthen it between an update and a frame.</summary>
    public ItemText? this[int index] => index < _texts.Length ? _texts[index] : null;

    public void Update(int count)
    {
        if (_texts.Length != count)
            _texts = new ItemText?[count];
        for (int i = 0; i < count; i++)
            _texts[i] = ItemText.For(itemAt(i), _compare, _texts[i]);
    }
}
