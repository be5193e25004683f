using Vantora.Automation.Actions;
using Vantora.Automation.Routines;
using Vantora.Client;
using Vantora.Data;
using Vantora.Net;
using Vantora.Player;

namespace Vantora.Automation.Helpers;

/// <summary>Buys the same thing many times, one after the other.</summary>
internal sealed class BulkBuyer(GameClient client)
{
    private Routine? _purchase;

    /// <summary>Asks the player how many he wants, and buys them.</summary>
    public void Ask(Offer offer) =>
        Prompt.Number("Số lượng muốn mua", "1-9999", 1, 9999, "Chỉ nhập số từ 1 đến 9999", (_, count) =>
        {
            _purchase?.Stop();
            _purchase = client.Automation.Schedule.Start("Buying", Buy(offer, count));
        }).Ask(client);

    /// <summary>One request for each piece. It ends early when money or room run out, and tells what has really come.</summary>
    private IEnumerable<Wait> Buy(Offer offer, int count)
    {
        if (offer.Item.Definition is not { } definition)
            yield break;
        var bag = client.Player.Bag;
        var payment = offer.OtherPrice > 0 ? Payment.Other : offer.GemPrice > 0 ? Payment.Gems : Payment.Gold;
        int before = bag.CountOf(definition.DefId);
        for (int i = 0; i < count && CanBuy(offer, definition); i++)
        {
            client.Requests.SendBuy(payment, definition.DefId);
            yield return Wait.Seconds(0.201);
        }

        yield return Wait.For(() => bag.CountOf(definition.DefId) >= before + count, seconds: 1);
        client.Automation.Tell($"Đã tự động mua xong {bag.CountOf(definition.DefId) - before} {definition.Name}");
    }

    private bool CanBuy(Offer offer, ItemDefinition definition)
    {
        var (purse, bag) = (client.Player.Purse, client.Player.Bag);
        bool hasRoom = !bag.IsFull || (definition.IsStackable && bag.Has(definition.DefId));
        return hasRoom && (offer.OtherPrice > 0 || (purse.Gold >= offer.GoldPrice && purse.TotalGems >= offer.GemPrice));
    }
}
