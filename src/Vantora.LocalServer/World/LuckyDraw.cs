using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>Seven lanterns circle in the air; what hides in the chosen ones belongs to the player.</summary>
internal static class LuckyDraw
{
    private const int LanternCount = 7;
    private const int Price = 1_000;

    private static readonly int[] Prizes = [Items.LotusSeed, Items.LotusSeed, 4, Items.RiceCake, 28, Items.HomeLantern, 31, 32, 33, Items.Ticket, 36, 26, 24, 22];

    public static void Open(Hero hero, Catalogue catalogue) => hero.Player.Send(LuckyDrawMessage.Open, m =>
    {
        m.WriteByte(LanternCount);
        for (int i = 0; i < LanternCount; i++)
            m.WriteShort(catalogue.IconOf(Items.HomeLantern));
        m.WriteByte(0);   // paid with gold
        m.WriteInt(Price);
        m.WriteShort(Items.Ticket);
    });

    public static void Draw(Hero hero, int count, LocalGameServer server)
    {
        int tickets = (int)Math.Min(count, Belongings.CountOf(hero.Record.Bag, Items.Ticket));
        long price = (long)Price * (count - tickets);
        if (count is < 1 or > LanternCount || price > hero.Record.Gold || hero.Record.Bag.Count(i => i is null) < count)
        {
            hero.Player.Notify(price > hero.Record.Gold ? "Bạn không đủ vàng" : "Hành trang đã đầy");
            return;
        }

        Belongings.Take(hero.Record.Bag, Items.Ticket, tickets);
        hero.Record.Gold -= price;
        int[] won = [.. Enumerable.Range(0, count).Select(_ => Prizes[server.World.Random.Next(Prizes.Length)])];
        foreach (int item in won)
            Belongings.TryAdd(hero.Record.Bag, new(item));
        hero.Player.Send(LuckyDrawMessage.Prizes, m =>
        {
            m.WriteByte(won.Length);
            foreach (int item in won)
                m.WriteShort(server.Catalogue.IconOf(item));
        });
        HeroMessages.SendMoneyAndVitals(hero);
        HeroMessages.SendBag(hero);
    }
}
