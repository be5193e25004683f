namespace Vantora.LocalServer.Accounts;

/// <summary>What somebody grows by: power, and the points bought with potential.</summary>
internal class Growth
{
    private const int Hp = 0, Ki = 1, Damage = 2, Defence = 3, Critical = 4;
    private const int BestCritical = 50;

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
    public string? Raise(int stat, int amount)
    {
        if (amount is not (1 or 10 or 100) || stat is < Hp or > Critical)
            return "Không thể thực hiện";
        if (stat == Critical && BaseCritical >= BestCritical)
            return "Chỉ số đã đạt tối đa";
        // The stronger one is, the more the next point costs.
        long price = amount * stat switch
        {
            Hp => 100L + BaseHp / 4,
            Ki => 100L + BaseKi / 4,
            Damage => 100L * BaseDamage,
            Defence => 50_000L + 10_000L * BaseDefence,
            _ => 5_000_000L * (BaseCritical + 1),
        };
        if (price > Potential)
            return $"Bạn cần {Texts.FormatGrouped(price)} linh lực";
        Potential -= price;
        switch (stat)
        {
            case Hp: BaseHp += 20 * amount; break;
            case Ki: BaseKi += 20 * amount; break;
            case Damage: BaseDamage += amount; break;
            case Defence: BaseDefence += amount; break;
            case Critical: BaseCritical = Math.Min(BestCritical, BaseCritical + amount); break;
        }

        return null;
    }
}
