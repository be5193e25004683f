using Vantora.Client;
using Vantora.Data;
using Vantora.Net;

namespace Vantora.Panels.Items;

/// <summary>An item and where it lay when the player chose it. The server moves things while he is still thinking.</summary>
internal readonly record struct ChosenItem(Item Item, ItemPlace Place, int Slot)
{
    /// <summary>A request names slots by one byte, and the last one means something else.</summary>
    private const int MostSlots = 255;

    /// <summary>The same thing still lies there, and its owner can do something with it.</summary>
    public bool CanAct(GameClient client) => client.MainConnection.IsConnected && !client.MyChar.IsDead && Slot < MostSlots && IsStillThere(client);

    private bool IsStillThere(GameClient client)
    {
        var items = Place switch
        {
            ItemPlace.Body => client.MyChar.Outfit.Items,
            ItemPlace.Bag => client.Player.Bag.Items,
            _ => client.Player.Chest.Items,
        };
        return (uint)Slot < (uint)items.Length && items[Slot] is { } now && (now == Item || now.IsLike(Item));
    }
}
