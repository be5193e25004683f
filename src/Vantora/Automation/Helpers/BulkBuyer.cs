using Vantora.Automation.Actions;
using Vantora.Automation.Routines;
using Vantora.Client;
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
            _purchase = client.Automation.Start("Buying", Buy(offer, count));
        }).Ask(client);

    private IEnumerable<Wait> Buy(Offer offer, int count)
    {
        if (offer.Item.Definition is not { } definition)
            yield break;
        var payment = offer.OtherPrice > 0 ? Payment.Other : offer.GemPrice > 0 ? Payment.Gems : Payment.Gold;
        int bought = 0;
        for (; bought < count && CanPay(offer); bought++)
        {
            client.Requests.SendBuy(payment, definition.DefId);
            yield return Wait.Seconds(0.201);
        }

        client.Canvas.NoticeTicker.AddNotice($"Đã tự động mua xong {bought} {definition.Name}");
    }

    private bool CanPay(Offer offer)
    {
        var purse = client.Player.Purse;
        return offer.OtherPrice > 0 || (purse.Gold >= offer.GoldPrice && purse.TotalGems >= offer.GemPrice);
    }
}
