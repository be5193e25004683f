using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.LocalServer.World;
using Vantora.Net;

namespace Vantora.LocalServer.Handlers;

/// <summary>Bag, box and clothes; finding, using, buying and selling.</summary>
internal sealed class ItemHandlers(LocalGameServer server) : IRequestHandlers
{
    private const int AnyPlace = 255;

    public void Register(RequestTable table)
    {
        table.On(Command.UseItem, OnUse);
        table.On(Command.CompanionItem, OnMoveItem);
        table.On(Command.PickUp, OnPickUp);
        table.On(Command.Buy, OnBuy);
        table.On(Command.Sell, OnSell);
        table.On(Command.RequestBeans, (player, _) => OnRequestBeans(player));
        table.On(Command.BeanTree, OnBeanTree);
        table.On(Command.LockInventory, (_, _) => { });
    }

    private void OnUse(Player player, DataReader request)
    {
        const int Use = 0, TakeOff = 1, ThrowAway = 2;
        const int OnBody = 0, InBox = 2;
        int kind = request.ReadByte(), where = request.ReadByte(), place = request.ReadUnsignedByte();
        if (player.Hero is not { IsDead: false } hero)
            return;
        if (place == AnyPlace)
        {
            int id = request.ReadShort();
            place = Array.FindIndex(hero.Record.Bag, i => i?.Id == id);
        }
        var places = where switch { OnBody => hero.Record.Body, InBox => hero.Record.Box, _ => hero.Record.Bag };
        if (Belongings.At(places, place) is not { } item)
            return;
        switch (kind)
        {
            case ThrowAway when places == hero.Record.Bag:
                hero.Record.Bag[place] = null;
                HeroMessages.SendBag(hero);
                break;
            case TakeOff:
                TakeOffItem(hero, place, hero.Record.Bag);
                break;
            case Use when places == hero.Record.Bag && Items.Get(item.Id).IsWorn:
                Wear(hero, place);
                break;
            case Use when places == hero.Record.Bag:
                Consume(hero, place, Items.Get(item.Id));
                break;
        }
    }

    // The first byte says from where to where; pets and companions don't live here yet.
    private static void OnMoveItem(Player player, DataReader request)
    {
        int way = request.ReadByte(), place = request.ReadUnsignedByte();
        if (player.Hero is not { } hero)
            return;
        bool isMoved = true;
        switch (way)
        {
            case 0:
                isMoved = Belongings.TryMove(hero.Record.Box, place, hero.Record.Bag);
                break;
            case 1:
                isMoved = Belongings.TryMove(hero.Record.Bag, place, hero.Record.Box);
                break;
            case 3:
                TakeOffItem(hero, place, hero.Record.Box);
                break;
            case 4:
                Wear(hero, place);
                return;
            case 5:
                TakeOffItem(hero, place, hero.Record.Bag);
                return;
        }
        if (!isMoved)
            player.Notify("Không còn chỗ trống");
        HeroMessages.SendBag(hero);
        HeroMessages.SendBox(hero);
    }

    private static void Wear(Hero hero, int place)
    {
        if (Belongings.At(hero.Record.Bag, place) is not { } item || Items.Get(item.Id) is not { IsWorn: true } kind)
            return;
        if (kind.Race != ItemDefinition.AnyRace && kind.Race != hero.Race)
        {
            hero.Player.Notify($"Trang bị này chỉ dành cho {Skills.Classes[kind.Race].Name}");
            return;
        }
        if (kind.Power > hero.Record.Power)
        {
            hero.Player.Notify($"Bạn cần {kind.Power} linh khí để mặc");
            return;
        }
        ref var worn = ref hero.Record.Body[Belongings.WornPlace(kind.Type)];
        (hero.Record.Bag[place], worn) = (worn, item);
        ShowChange(hero);
    }

    private static void TakeOffItem(Hero hero, int place, OwnedItem?[] to)
    {
        if (Belongings.TryMove(hero.Record.Body, place, to))
            ShowChange(hero);
        else
            hero.Player.Notify("Không còn chỗ trống");
    }

    private static void ShowChange(Hero hero)
    {
        hero.Hp = Math.Min(hero.Hp, hero.MaxHp);
        hero.Ki = Math.Min(hero.Ki, hero.MaxKi);
        HeroMessages.SendBody(hero);
        HeroMessages.SendBag(hero);
        HeroMessages.SendStats(hero);
        foreach (var (member, part) in new[] { (11, hero.Body), (12, hero.Legs) })
        {
            hero.Zone?.Send(Command.CharacterFamily, m =>
            {
                m.WriteByte(member);
                m.WriteInt(hero.Id);
                m.WriteInt(hero.Hp);
                m.WriteInt(hero.MaxHp);
                m.WriteShort(0);
                m.WriteShort(0);
                m.WriteShort(part);
            }, except: hero);
        }
    }

    private void Consume(Hero hero, int place, ItemDefinition item)
    {
        int heals = item.Attributes.FirstOrDefault(a => a.Attribute == ItemAttributes.Heals).Value;
        if (heals > 0)
        {
            hero.Hp = Math.Min(hero.MaxHp, hero.Hp + heals);
            hero.Ki = Math.Min(hero.MaxKi, hero.Ki + heals);
            hero.Player.Send(Command.CharacterFamily, 5, m => m.WriteDouble(hero.Hp));
            hero.Player.Send(Command.CharacterFamily, 6, m => m.WriteDouble(hero.Ki));
            hero.Zone?.Send(Command.CharacterFamily, m =>
            {
                m.WriteByte(14);
                m.WriteInt(hero.Id);
                m.WriteDouble(hero.Hp);
                m.WriteByte(1);
            }, except: hero);
        }
        else
        {
            switch (item.Id)
            {
                case 29:
                    server.World.Enter(hero, GameWorld.HomeOf(hero), 400, arrival: 2);
                    break;
                case 30:
                    server.World.Combat.Reward(hero, 500);
                    break;
                case Items.GoldBar:
                    hero.Record.Gold += item.Price;
                    HeroMessages.SendMoneyAndVitals(hero);
                    break;
                default:
                    hero.Player.Notify(item.Description);
                    return;
            }
        }
        Belongings.TakeOne(hero.Record.Bag, place);
        HeroMessages.SendQuantity(hero, place);
    }

    private static void OnPickUp(Player player, DataReader request)
    {
        const int Reach = 80;
        int id = request.ReadShort();
        if (player.Hero is not { IsDead: false, Zone: { } zone } hero || !zone.Items.TryGetValue(id, out var found))
            return;
        if (found.Owner >= 0 && found.Owner != hero.Id)
        {
            player.Notify("Vật phẩm của người khác");
            return;
        }
        if (Math.Abs(found.X - hero.X) > Reach || Math.Abs(found.Y - hero.Y) > Reach)
        {
            player.Notify("Vật phẩm ở quá xa");
            return;
        }
        var item = Items.Get(found.Item);
        switch (item.Type)
        {
            case ItemType.Gold: hero.Record.Gold += found.Quantity; break;
            case ItemType.Gems: hero.Record.Gems += found.Quantity; break;
            case ItemType.Rubies: hero.Record.Rubies += found.Quantity; break;
            default:
                if (!Belongings.TryAdd(hero.Record.Bag, new(found.Item, found.Quantity)))
                {
                    player.Notify("Hành trang đã đầy");
                    return;
                }
                break;
        }
        zone.Items.Remove(id);
        player.Send(Command.PickUp, m =>
        {
            m.WriteShort(id);
            m.WriteUTF("");
            m.WriteShort(found.Quantity);
        });
        zone.Send(Command.CharacterPickedUp, m =>
        {
            m.WriteShort(id);
            m.WriteInt(hero.Id);
        }, except: hero);
        if (!item.IsMoney)
            HeroMessages.SendBag(hero);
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
        if (Belongings.At(places, place) is not { } item)
            return;
        var kind = Items.Get(item.Id);
        long price = Math.Max(1, (long)kind.Price * item.Quantity / 4);
        if (step == Asks)
        {
            player.Send(Command.Sell, m =>
            {
                m.WriteByte(where);
                m.WriteShort(place);
                m.WriteUTF($"Bạn có muốn bán {kind.Name} với giá {price} vàng không?");
            });
            return;
        }
        places[place] = null;
        hero.Record.Gold += price;
        SendMoney(hero);
        if (where == OnBody)
            ShowChange(hero);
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

    // Somebody who fights without beans gets a few, so that he doesn't fall.
    private static void OnRequestBeans(Player player)
    {
        if (player.Hero is not { } hero || hero.Record.Bag.Any(i => i is not null && Items.Get(i.Id).Type == ItemType.Bean))
            return;
        if (Belongings.TryAdd(hero.Record.Bag, new(Items.LotusSeed, 3)))
            HeroMessages.SendBag(hero);
    }

    private void OnBeanTree(Player player, DataReader request)
    {
        const int Harvest = 1;
        if (player.Hero is not { Zone: { } zone } hero || !zone.Map.Npcs.Any(n => n.Npc == Npcs.BeanTree))
            return;
        if (request.ReadByte() == Harvest)
            BeanTree.Harvest(hero, server.Catalogue);
        else
            BeanTree.Show(hero, server.Catalogue);
    }
}
