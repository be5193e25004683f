using Vantora.Client;
using Vantora.Data;
using Vantora.Net;

namespace Vantora.World.Hands;

/// <summary>
/// What lies in a slot while the player is asked about it. The server moves things until he has answered, so nobody gets the slot
/// from here but by <see cref="Act"/>, and only as long as the same thing lies in it.
/// </summary>
/// <param name="client">Who is asked.</param>
/// <param name="place">What the thing lies in.</param>
/// <param name="slot">Where in it. Servers also ask about slots that don't exist.</param>
/// <param name="wearer">Whose body it is, if not the player's own.</param>
internal sealed class ChosenItem(GameClient client, ItemPlace place, int slot, Char? wearer = null)
{
    private readonly int? _quantity = Find(client, place, slot, wearer)?.Quantity;

    /// <summary>Null for an empty slot, and one that doesn't exist.</summary>
    public Item? Item { get; } = Find(client, place, slot, wearer);

    public ItemPlace Place => place;

    /// <summary>Nothing else has come into its slot.</summary>
    public bool IsThere => Find(client, place, slot, wearer) is var now && (now == Item || (now is not null && Item is not null && now.IsLike(Item)));

    /// <summary>As many of it as when the player was asked.</summary>
    public bool IsAsMany => Find(client, place, slot, wearer)?.Quantity == _quantity;

    /// <summary>Does something with the slot. If the thing has gone, the player is told and nothing happens.</summary>
    public void Act(Action<int> act)
    {
        if (!IsThere)
            client.Canvas.NoticeTicker.AddNotice(Texts.ThingHasGone);
        else
            act(slot);
    }

    private static Item? Find(GameClient client, ItemPlace place, int slot, Char? wearer)
    {
        var items = place switch
        {
            ItemPlace.Body => (wearer ?? client.MyChar).Outfit.Items,
            ItemPlace.Bag => client.Player.Bag.Items,
            ItemPlace.Chest => client.Player.Chest.Items,
            _ => [],
        };
        return (uint)slot < (uint)items.Length ? items[slot] : null;
    }
}
