using Vantora.Core;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;
using Vantora.Player;

namespace Vantora.LocalServer.Handlers;

/// <summary>Buying and selling.</summary>
internal sealed class ShopHandlers(LocalGameServer server) : IRequestHandlers
{
    public void Register(RequestTable table)
    {
        table.On(Command.Buy, OnBuy);
        table.On(Command.Sell, OnSell);
    }

    private void OnBuy(Player player, DataReader request)
    {
        int kind = request.ReadByte(), id = request.ReadShort(), quantity = request.Available > 0 ? request.ReadUnsignedShort() : 1;
        if (player.Hero is not { Shop: { } shop } hero)
            return;
        if ((shop.Kind == ShopKind.Gifts ? server.Shopping.Unpack(hero, (GiftAction)kind, id) : server.Shopping.Buy(hero, (Payment)kind, id, quantity)) is { } refusal)
            player.Notify(refusal);
    }

    private static void OnSell(Player player, DataReader request)
    {
        bool isConfirmed = request.ReadBoolean();
        var place = (ItemPlace)request.ReadByte();
        int slot = request.ReadShort();
        if (player.Hero is not { } hero)
            return;
        var items = place == ItemPlace.Body ? hero.Record.Body : hero.Record.Bag;
        if (Belongings.At(items, slot) is not { } item || hero.RefusesForLock())
            return;
        var kind = Items.Get(item.Id);
        long price = Math.Max(1, (long)kind.Price * item.Quantity / 4);
        if (!isConfirmed)
        {
            player.Send(Command.Sell, m =>
            {
                m.WriteByte((int)place);
                m.WriteShort(slot);
                m.WriteUTF($"Bạn có muốn bán {Belongings.NameOf(item)} với giá {Texts.FormatGrouped(price)} vàng không?");
            });
            return;
        }

        items[slot] = null;
        hero.Record.Gold += price;
        Shopping.SendMoney(hero);
        if (place == ItemPlace.Body)
            ItemHandlers.ShowChange(hero);
        else
            HeroMessages.SendBag(hero);
    }
}
