using Vantora.Core;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>The cutter on the snow peak sets stars into worn things. The more there are, the harder it gets.</summary>
internal static class StarCutting
{
    private const int MostStars = 8, Price = 5_000_000, ChanceLostPerStar = 11;

    public static void Open(Hero hero) => hero.Player.Send(Command.Combine, 0, m =>
    {
        m.WriteUTF("Vào hành trang\nChọn một trang bị\nSau đó chọn 'Nâng cấp'");
        m.WriteUTF("Mỗi ngôi sao làm trang bị sáng thêm một chút");
        WritePlace(m, hero);
    });

    public static NpcPage Judge(Hero hero, IReadOnlyList<int> places)
    {
        if (Find(hero, places) is not { } thing)
            return new("Đưa ta một món trang bị thôi, từng món một.", ("Vâng ạ", ""));
        if (thing.StarSlots >= MostStars)
            return new("Món này đã đạt số sao pha lê tối đa.", ("Vâng ạ", ""));
        if (hero.Record.Gold < Price)
            return new($"Mỗi lần khảm mất {Texts.FormatGrouped(Price)} vàng, em chưa đủ.", ("Vâng ạ", ""));
        return new($"{Items.Get(thing.Id).Name} lên {thing.StarSlots + 1} sao: {Texts.FormatGrouped(Price)} vàng, cơ hội {Chance(thing)}%.", ("Khảm sao", "!star"), ("Để sau", ""));
    }

    public static void Work(Hero hero, IReadOnlyList<int> places, Random random)
    {
        if (Find(hero, places) is not { StarSlots: < MostStars } thing || hero.Record.Gold < Price)
            return;
        hero.Record.Gold -= Price;
        bool isDone = random.Next(100) < Chance(thing);
        if (isDone)
            hero.Record.Bag[places[0]] = thing with { StarSlots = thing.StarSlots + 1 };
        HeroMessages.SendMoneyAndVitals(hero);
        HeroMessages.SendBag(hero);
        hero.Player.Send(Command.Combine, isDone ? 2 : 3, m => WritePlace(m, hero));
    }

    private static OwnedItem? Find(Hero hero, IReadOnlyList<int> places) =>
        places.Count == 1 && Belongings.At(hero.Record.Bag, places[0]) is { } thing && Items.Get(thing.Id).IsWorn ? thing : null;

    private static int Chance(OwnedItem thing) => 100 - ChanceLostPerStar * thing.StarSlots;

    private static void WritePlace(DataWriter message, Hero hero)
    {
        message.WriteShort(Npcs.CrystalCutter);
        message.WriteShort(hero.X);
        message.WriteShort(hero.Y);
    }
}
