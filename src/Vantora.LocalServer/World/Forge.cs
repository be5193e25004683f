using Vantora.Core;
using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>The smith makes worn things stronger: one thing, spirit stones, some gold and a little luck.</summary>
internal static class Forge
{
    public const int Smith = 2;
    private const int HighestLevel = 8;

    public static void Open(Hero hero) => Send(hero, 0, m =>
    {
        m.WriteUTF("Vào hành trang\nChọn một trang bị và linh thạch\nSau đó chọn 'Nâng cấp'");
        m.WriteUTF("Bác Rèn sẽ rèn lại trang bị, mỗi cấp mạnh thêm một phần mười");
    });

    /// <summary>What the smith says to the chosen things, and whether he can begin.</summary>
    public static (string Text, bool IsPossible) Judge(Hero hero, IReadOnlyList<int> places)
    {
        if (Find(hero, places) is not { } work)
            return ("Cần đúng một trang bị và đủ linh thạch, cháu ạ.", false);
        var (thing, _, stones) = work;
        int needed = Needed(thing);
        if (thing.UpgradeLevel >= HighestLevel)
            return ("Món này rèn hết mức rồi, rèn nữa là gãy.", false);
        return stones < needed || hero.Record.Gold < Price(thing)
            ? ($"Cần {needed} linh thạch và {Texts.FormatGrouped(Price(thing))} vàng.", false)
            : ($"{Items.Get(thing.Id).Name} lên cấp {thing.UpgradeLevel + 1}: {needed} linh thạch, {Texts.FormatGrouped(Price(thing))} vàng, cơ hội {Chance(thing)}%.", true);
    }

    public static void Work(Hero hero, IReadOnlyList<int> places, Random random)
    {
        if (!Judge(hero, places).IsPossible || Find(hero, places) is not { } work)
            return;
        var (thing, place, _) = work;
        int stones = Array.FindIndex(hero.Record.Bag, i => i?.Id == Items.SpiritStone);
        for (int i = 0; i < Needed(thing); i++)
            Belongings.TakeOne(hero.Record.Bag, stones);
        hero.Record.Gold -= Price(thing);
        bool isDone = random.Next(100) < Chance(thing);
        if (isDone)
            hero.Record.Bag[place] = thing with { UpgradeLevel = thing.UpgradeLevel + 1 };
        Send(hero, isDone ? 2 : 3, _ => { });
        HeroMessages.SendMoneyAndVitals(hero);
        HeroMessages.SendBag(hero);
        Send(hero, 1, m => m.WriteByte(0));
    }

    private static (OwnedItem Thing, int Place, int Stones)? Find(Hero hero, IReadOnlyList<int> places)
    {
        var chosen = places.Select(p => (Place: p, Item: Belongings.At(hero.Record.Bag, p))).Where(c => c.Item is not null).ToArray();
        var things = chosen.Where(c => Items.Get(c.Item!.Id).IsWorn).ToArray();
        return things.Length == 1 ? (things[0].Item!, things[0].Place, chosen.Where(c => c.Item!.Id == Items.SpiritStone).Sum(c => c.Item!.Quantity)) : null;
    }

    private static int Needed(OwnedItem thing) => 1 + thing.UpgradeLevel;

    private static int Price(OwnedItem thing) => 2_000 * (1 + thing.UpgradeLevel) * (1 + thing.UpgradeLevel);

    private static int Chance(OwnedItem thing) => 100 - 10 * thing.UpgradeLevel;

    /// <summary>Every message of the forge ends with who works and where.</summary>
    private static void Send(Hero hero, int member, Action<DataWriter> write) => hero.Player.Send(Command.Combine, member, m =>
    {
        write(m);
        m.WriteShort(Smith);
        m.WriteShort(hero.X);
        m.WriteShort(hero.Y);
    });
}
