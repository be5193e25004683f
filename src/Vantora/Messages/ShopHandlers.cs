using Vantora.Client;
using Vantora.Core;
using Vantora.Data;
using Vantora.Net;
using Vantora.Panels;
using Vantora.Player;

namespace Vantora.Messages;

/// <summary>Shops of every kind, and the pages of the players' market.</summary>
internal sealed class ShopHandlers(GameClient client) : IMessageHandlers
{
    private const int NoItem = -1;

    public void Register(MessageTable table)
    {
        table.On(Command.Shop, OnShop);
        table.On(Command.Market, OnMarketPage);
    }

    private void OnShop(DataReader message)
    {
        var kind = (ShopKind)message.ReadUnsignedByte();
        client.Player.Shop = new Shop(kind, message.ReadArray(message.ReadUnsignedByte(), m =>
        {
            var (title, subtitle) = InfoTabHandlers.ReadTitle(m);
            int pages = kind == ShopKind.Market ? m.ReadUnsignedByte() : 0;
            return new ShopTab(title, subtitle, ReadOffers(m, kind)) { PageCount = pages };
        }));
        client.Canvas.Dialogs.EndWaiting();
        client.Panels.Open(kind == ShopKind.Market ? PanelKind.Market : PanelKind.Shop);
    }

    private void OnMarketPage(DataReader message)
    {
        client.Canvas.Notice.Hide();
        int tab = message.ReadUnsignedByte(), pageCount = message.ReadUnsignedByte(), page = message.ReadUnsignedByte();
        var offers = message.ReadArray(message.ReadUnsignedByte(), ReadMarketOffer);
        if (client.Player.Shop is { Kind: ShopKind.Market } market && tab < market.Tabs.Length)
            market.Tabs[tab] = market.Tabs[tab] with { Offers = offers, PageCount = pageCount, Page = page };
    }

    private Offer?[] ReadOffers(DataReader message, ShopKind kind) => message.ReadArray(message.ReadUnsignedByte(), m =>
    {
        int id = m.ReadShort();
        if (id == NoItem)
            return null;
        var offer = ReadPrice(m, kind, id);
        offer.Item.Attributes = m.ReadAttributes(client);
        return Finish(offer with { IsNew = m.ReadByte() != 0, Preview = ReadPreview(m) });
    });

    /// <summary>On its pages the market marks nothing as new.</summary>
    private Offer? ReadMarketOffer(DataReader message)
    {
        int id = message.ReadShort();
        if (id == NoItem)
            return null;
        var offer = ReadPrice(message, ShopKind.Market, id);
        offer.Item.Attributes = message.ReadOptionalAttributes(client);
        return Finish(offer with { Preview = ReadPreview(message) });
    }

    private Offer ReadPrice(DataReader message, ShopKind kind, int id)
    {
        var offer = new Offer(new Item { Definition = client.Data.Items.Get(id) });
        switch (kind)
        {
            case ShopKind.Money:
                return offer with { GoldPrice = message.ReadInt(), GemPrice = message.ReadInt() };
            case ShopKind.Lessons:
                return offer with { PointPrice = message.ReadLong() };
            case ShopKind.Market:
                offer = offer with { MarketId = message.ReadShort(), GoldPrice = message.ReadInt(), GemPrice = message.ReadInt(), SaleState = (SaleState)message.ReadByte() };
                offer.Item.Quantity = message.ReadInt();
                message.ReadByte();   // a sign that nothing shows
                return offer;
            case ShopKind.OtherCurrency:
                return offer with { CurrencyIcon = message.ReadShort(), OtherPrice = message.ReadInt() };
            case ShopKind.Gifts:
                offer.Item.InfoText = message.ReadUTF();
                return offer;
            case ShopKind.Piles:
                offer = offer with { GoldPrice = message.ReadInt(), GemPrice = message.ReadInt() };
                offer.Item.Quantity = message.ReadInt();
                return offer;
            default:
                return offer;
        }
    }

    private static Costume? ReadPreview(DataReader message) =>
        message.ReadByte() == 1 ? new Costume(message.ReadShort(), message.ReadShort(), message.ReadShort(), message.ReadShort()) : null;

    /// <summary>Nobody can buy what the client doesn't know.</summary>
    private Offer? Finish(Offer offer)
    {
        if (offer.Item.Definition is not null)
            return offer;
        client.Log.Once("A shop sells things of an unknown kind.");
        return null;
    }
}
