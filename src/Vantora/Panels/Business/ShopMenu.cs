using Vantora.Client;
using Vantora.Net;
using Vantora.Player;
using Vantora.Ui;

namespace Vantora.Panels.Business;

/// <summary>How an offer of a shop can be paid for.</summary>
internal enum Purchase
{
    ForGold,
    ForGems,
    ForPoints,
    ForOther,
    Free,
    Many,
    TakeGift,
    DeleteGift,
    TakeAllGifts,
    RowForGold,
    RowForGems,
    MarketForGold,
    MarketForGems,
}

/// <summary>What can be done with an offer of a shop.</summary>
internal static class ShopMenu
{
    public static IEnumerable<Purchase> Purchases(ShopKind kind, Offer offer)
    {
        bool isForGold = offer.GoldPrice > 0, isForGems = offer.GemPrice > 0;
        return kind switch
        {
            ShopKind.OtherCurrency => offer.OtherPrice > 0 ? [Purchase.ForOther, Purchase.Many] : [],
            ShopKind.Gifts => [Purchase.TakeGift, Purchase.DeleteGift, Purchase.TakeAllGifts],
            _ when offer is { GoldPrice: 0, GemPrice: 0 } => [offer.PointPrice != 0 ? Purchase.ForPoints : Purchase.Free],
            ShopKind.Market => Some((offer.GoldPrice != -1, Purchase.MarketForGold), (offer.GemPrice != -1, Purchase.MarketForGems)),
            ShopKind.Piles => Some((isForGold, Purchase.RowForGold), (isForGems, Purchase.RowForGems)),
            _ => Some((isForGold, Purchase.ForGold), (isForGems, Purchase.ForGems), (true, Purchase.Many)),
        };
    }

    public static Choice[] Choices(GameClient client, ShopKind kind, Offer offer, int row) =>
        [.. Purchases(kind, offer).Select(purchase => new Choice(CaptionOf(purchase, offer), () => Act(client, purchase, offer, row)))];

    private static IEnumerable<Purchase> Some(params (bool Is, Purchase Purchase)[] all) => all.Where(static one => one.Is).Select(static one => one.Purchase);

    private static string CaptionOf(Purchase purchase, Offer offer) => purchase switch
    {
        Purchase.ForGold or Purchase.RowForGold => $"Mua bằng\n{Texts.FormatNumber(offer.GoldPrice)}\nvàng",
        Purchase.MarketForGold => $"Mua bằng\n{Texts.FormatNumber(offer.GoldPrice)}\nthỏi vàng",
        Purchase.ForGems or Purchase.RowForGems or Purchase.MarketForGems => $"Mua bằng\n{Texts.FormatNumber(offer.GemPrice)}\nngọc",
        Purchase.ForPoints => $"Học với\n{Texts.FormatShort(offer.PointPrice)} \nlinh lực",
        Purchase.ForOther => $"Mua bằng\n{Texts.FormatNumber(offer.OtherPrice)}",
        Purchase.Free => "Nhận\nMiễn phí",
        Purchase.Many => Texts.BuyMany,
        Purchase.TakeGift => Texts.Receive,
        Purchase.DeleteGift => "Xóa",
        _ => Texts.ReceiveAll,
    };

    private static void Act(GameClient client, Purchase purchase, Offer offer, int row)
    {
        int id = offer.Item.Definition?.DefId ?? -1;
        var requests = client.Requests;
        switch (purchase)
        {
            case Purchase.ForGold or Purchase.Free:
                requests.SendBuy(Payment.Gold, id);
                break;
            case Purchase.ForGems:
                client.Canvas.Dialogs.ShowWaiting();
                requests.SendBuy(Payment.Gems, id);
                break;
            case Purchase.ForPoints or Purchase.ForOther:
                requests.SendBuy(Payment.Other, id);
                break;
            case Purchase.Many:
                client.Automation.Purchases.Ask(offer);
                break;
            case Purchase.RowForGold:
                requests.SendBuy(Payment.Gold, row);
                break;
            case Purchase.RowForGems:
                requests.SendBuy(Payment.Gems, row);
                break;
            case Purchase.TakeGift:
                Unpack(GiftAction.Take);
                break;
            case Purchase.DeleteGift:
                Unpack(GiftAction.Delete);
                break;
            case Purchase.TakeAllGifts:
                Unpack(GiftAction.TakeAll);
                break;
            case Purchase.MarketForGold:
                Buy(MarketCurrency.Gold, offer.GoldPrice);
                break;
            case Purchase.MarketForGems:
                Buy(MarketCurrency.Gems, offer.GemPrice);
                break;
        }

        // The server has other rows from now on, so the player waits for the new box.
        void Unpack(GiftAction action)
        {
            client.Canvas.Dialogs.ShowWaiting();
            requests.SendGiftAction(action, row);
        }

        void Buy(MarketCurrency currency, int price)
        {
            requests.SendConsignment(ConsignmentAction.Buy, offer.MarketId, currency, price);
            client.Canvas.Notice.ShowWaiting();
        }
    }
}
