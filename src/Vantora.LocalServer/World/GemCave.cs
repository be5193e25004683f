using Vantora.LocalServer.Accounts;
using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>A gem in its owner's cave: its age when it was planted, and how many years it shall grow.</summary>
internal sealed record CaveGem(int Item, int PastYears, int Years, DateTime Since)
{
    /// <summary>A second for a year.</summary>
    public int Age => PastYears + (int)Math.Clamp((DateTime.UtcNow - Since).TotalSeconds, 0, Years);
}

/// <summary>The caves in which everybody's gems grow old.</summary>
internal static class GemCave
{
    public const int Places = 5;
    private const int HighestLevel = 3, OldestGem = 1000, StartingGems = 2;

    /// <summary>Years of a gem for each step of its strength.</summary>
    private const int YearsPerLevel = 100;

    /// <summary>A gift: the ring that opens the cave, and the first gems.</summary>
    public static string Endow(Hero hero)
    {
        var bag = hero.Record.Bag;
        bool hasGems = hero.Record.Cave.Any(gem => gem is not null) || bag.Any(item => item is not null && Items.IsCaveGem(item.Id));
        if (hero.Record.CaveLevel > 0 && hasGems)
            return "Ngọc còn non lắm, cứ để nó ngủ. Già rồi hãy lấy ra.";
        if (hero.Record.CaveLevel == 0 && !bag.Any(item => item?.Id == Items.CaveRing) && !Belongings.TryAdd(bag, new(Items.CaveRing)))
            return "Hành trang đầy cứng rồi, nhẫn để vào đâu?";
        for (int i = 0; i < StartingGems && !hasGems; i++)
            Belongings.TryAdd(bag, new(KnownItems.FirstCaveGem + i * KnownItems.CaveGemAges));
        HeroMessages.SendBag(hero);
        return "Dùng nhẫn thì cửa động mở. Rồi chọn ngọc trong hành trang, thêm vào động, hẹn nó bao nhiêu năm.";
    }

    public static void Widen(Hero hero)
    {
        hero.Record.CaveLevel = Math.Min(HighestLevel, hero.Record.CaveLevel + 1);
        hero.Player.Notify($"Động Ngọc của bạn đã mở tới cấp {hero.Record.CaveLevel}");
        Send(hero);
    }

    public static void Send(Hero hero) => hero.Player.Send(Command.GemCave, m =>
    {
        m.WriteInt(hero.Record.CaveLevel);
        foreach (var gem in hero.Record.Cave)
        {
            m.WriteInt(gem is null ? -1 : gem.Item);
            m.WriteLong(gem is null ? 0 : new DateTimeOffset(gem.Since).ToUnixTimeMilliseconds());
            m.WriteInt(gem is null ? 0 : gem.PastYears + gem.Years);
            m.WriteInt(gem is null ? 0 : LevelOf(gem.Age));
            m.WriteInt(gem?.Age ?? 0);
        }
    });

    public static void Plant(Hero hero, int place, int slot, int years)
    {
        if (hero.Record.CaveLevel == 0 || place is < 0 or >= Places || hero.Record.Cave[place] is not null
            || Belongings.At(hero.Record.Bag, slot) is not { } gem || !Items.IsCaveGem(gem.Id) || years < 1 || gem.UpgradeLevel + years > OldestGem)
        {
            hero.Player.Notify("Không thể thêm ngọc này vào động");
            return;
        }

        hero.Record.Bag[slot] = null;
        hero.Record.Cave[place] = new(gem.Id, gem.UpgradeLevel, years, DateTime.UtcNow);
        HeroMessages.SendBag(hero);
        Send(hero);
    }

    public static void TakeOut(Hero hero, int place)
    {
        if (place is < 0 or >= Places || hero.Record.Cave[place] is not { } gem)
            return;
        if (!Belongings.TryAdd(hero.Record.Bag, new OwnedItem(gem.Item, 1, gem.Age)))
        {
            hero.Player.Notify("Hành trang đã đầy");
            return;
        }

        hero.Record.Cave[place] = null;
        HeroMessages.SendBag(hero);
        Send(hero);
    }

    public static int LevelOf(int years) => 1 + years / YearsPerLevel;
}
