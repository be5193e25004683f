using Vantora.Net;
using Vantora.World.Characters;

namespace Vantora.LocalServer.Accounts;

/// <summary>What somebody grows by: power, and the points bought with potential.</summary>
internal class Growth
{
    private const int BestCritical = 50;

    /// <summary>Price of a point of strength, for each point there is.</summary>
    public const int DamageFactor = 100;

    public int Race { get; set; }
    public int Head { get; set; }
    public long Power { get; set; } = 1_200;
    public long Potential { get; set; } = 1_200;
    public int BaseHp { get; set; } = 200;
    public int BaseKi { get; set; } = 200;
    public int BaseDamage { get; set; } = 15;
    public int BaseDefence { get; set; }
    public int BaseCritical { get; set; }

    /// <summary>Buys points for one of the five values. Says what stands against it, or null when it is done.</summary>
    public string? Raise(int number, int amount)
    {
        var stat = (Stat)number;
        if (amount is not (1 or 10 or 100) || !Enum.IsDefined(stat))
            return "Không thể thực hiện";
        if (stat == Stat.Critical && BaseCritical >= BestCritical)
            return Texts.StatIsFull;
        int value = stat switch { Stat.Hp => BaseHp, Stat.Ki => BaseKi, Stat.Damage => BaseDamage, Stat.Defence => BaseDefence, _ => BaseCritical };
        long price = (long)StatPrices.Of(stat, value, DamageFactor, amount);
        if (price > Potential)
            return $"Bạn cần {Texts.FormatGrouped(price)} linh lực";
        Potential -= price;
        switch (stat)
        {
            case Stat.Hp: BaseHp += 20 * amount; break;
            case Stat.Ki: BaseKi += 20 * amount; break;
            case Stat.Damage: BaseDamage += amount; break;
            case Stat.Defence: BaseDefence += amount; break;
            case Stat.Critical: BaseCritical = Math.Min(BestCritical, BaseCritical + amount); break;
        }

        return null;
    }
}
