using Vantora.LocalServer.Data;
using Vantora.Net;

namespace Vantora.LocalServer.World;

/// <summary>The lotus at everybody's house, which bears a seed a minute.</summary>
internal static class BeanTree
{
    private const int SecondsForSeed = 60;

    private static readonly (int X, int Y)[] Places = [(-18, -30), (-8, -42), (4, -48), (16, -40), (22, -28), (-24, -18), (8, -26), (26, -14)];

    public static void Show(Hero hero, Catalogue catalogue) => hero.Player.Send(Command.BeanTree, m =>
    {
        var (seeds, secondsLeft) = State(hero);
        m.WriteByte(0);
        m.WriteShort(catalogue.LotusTree);
        m.WriteUTF("Cây sen tiên");
        m.WriteShort(0);
        m.WriteShort(0);
        m.WriteByte(1);
        m.WriteShort(seeds);
        m.WriteShort(Places.Length);
        m.WriteUTF("");
        m.WriteInt(secondsLeft);
        m.WriteByte(Places.Length);
        foreach (var (x, y) in Places)
        {
            m.WriteByte(x);
            m.WriteByte(y);
        }
        m.WriteBoolean(false);
    });

    public static void Harvest(Hero hero)
    {
        var (seeds, _) = State(hero);
        if (seeds == 0)
        {
            hero.Player.Notify("Sen chưa kết hạt, đợi thêm chút nhé");
            return;
        }
        if (!Belongings.TryAdd(hero.Record.Bag, new(Items.LotusSeed, seeds)))
        {
            hero.Player.Notify("Hành trang đã đầy");
            return;
        }
        hero.Record.LastHarvest = DateTime.UtcNow;
        hero.Player.Send(Command.BeanTree, m =>
        {
            m.WriteByte(2);
            m.WriteShort(0);
            m.WriteInt(SecondsForSeed);
        });
        HeroMessages.SendBag(hero);
        hero.Player.Notify($"Bạn hái được {seeds} hạt sen tiên");
    }

    private static (int Seeds, int SecondsLeft) State(Hero hero)
    {
        long seconds = (long)(DateTime.UtcNow - hero.Record.LastHarvest).TotalSeconds;
        int seeds = (int)Math.Clamp(seconds / SecondsForSeed, 0, Places.Length);
        return (seeds, seeds == Places.Length ? 0 : SecondsForSeed - (int)(seconds % SecondsForSeed));
    }
}
