using Vantora.Core;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;

namespace Vantora.LocalServer.Handlers;

/// <summary>Buying and selling.</summary>
internal sealed class ShopHandlers : IRequestHandlers
{
    public void Register(RequestTable table)
    {
        table.On(Command.Buy, OnBuy);
        table.On(Command.Sell, OnSell);
    }

    private static void OnBuy(Player player, DataReader request)
    {
        request.ReadByte();
        int id = request.ReadShort(), quantity = request.Available > 0 ? request.ReadUnsignedShort() : 1;
        if (player.Hero is not { Shop: { } shop } hero || !Shops.Table[shop].Any(tab => tab.Items.Contains(id)) || quantity < 1)
            return;
        var item = Items.Get(id);
        long gold = (long)item.Price * quantity, gems = (long)item.Gems * quantity;
        if (gold > hero.Record.Gold || gems > hero.Record.Gems)
        {
            player.Notify(gems > 0 ? "Bạn không đủ ngọc" : "Bạn không đủ vàng");
            return;
        }

        if (!Belongings.TryAdd(hero.Record.Bag, new(id, quantity)))
        {
            player.Notify("Hành trang đã đầy");
            return;
        }

        hero.Record.Gold -= gold;
        hero.Record.Gems -= (int)gems;
        SendMoney(hero);
        HeroMessages.SendBag(hero);
        player.Notify($"Bạn đã mua {item.Name}");
    }

    private static void OnSell(Player player, DataReader request)
    {
        const int Asks = 0, OnBody = 0;
        int step = request.ReadByte(), where = request.ReadByte(), place = request.ReadShort();
        if (player.Hero is not { } hero)
            return;
        var places = where == OnBody ? hero.Record.Body : hero.Record.Bag;
        if (Belongings.At(places, place) is not { } item || hero.RefusesForLock())
            return;
        var kind = Items.Get(item.Id);
        long price = Math.Max(1, (long)kind.Price * item.Quantity / 4);
        if (step == Asks)
        {
            player.Send(Command.Sell, m =>
            {
                m.WriteByte(where);
                m.WriteShort(place);
                m.WriteUTF($"Bạn có muốn bán {kind.Name} với giá {Texts.FormatGrouped(price)} vàng không?");
            });
            return;
        }

        places[place] = null;
        hero.Record.Gold += price;
        SendMoney(hero);
        if (where == OnBody)
            ItemHandlers.ShowChange(hero);
        else
            HeroMessages.SendBag(hero);
    }

    private static void SendMoney(Hero hero) => hero.Player.Send(Command.Money, m =>
    {
        m.WriteLong(hero.Record.Gold);
        m.WriteInt(hero.Record.Gems);
        m.WriteInt(hero.Record.Rubies);
        m.WriteInt(0);
    });
}
