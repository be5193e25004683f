using Vantora.Net;

namespace Vantora.World.Characters;

/// <summary>What raising one of the five values costs in potential. Each raise makes the next one dearer.</summary>
internal static class StatPrices
{
    /// <summary>The chance of a critical blow has a price for each level; the last one holds for all above.</summary>
    private static readonly long[] Critical =
    [
        50_000_000, 250_000_000, 1_250_000_000, 5_000_000_000, 15_000_000_000, 30_000_000_000, 45_000_000_000,
        60_000_000_000, 75_000_000_000, 90_000_000_000, 110_000_000_000, 130_000_000_000, 150_000_000_000, 170_000_000_000,
    ];

    /// <param name="stat">What is raised.</param>
    /// <param name="value">What it is now.</param>
    /// <param name="damageFactor">Price of a point of strength; the server sets it.</param>
    /// <param name="raises">How often it is raised.</param>
    public static double Of(Stat stat, double value, int damageFactor, int raises = 1)
    {
        double steps = raises * (raises - 1) / 2;
        return stat switch
        {
            Stat.Hp or Stat.Ki => raises * (value + 1000) + 20 * steps,
            Stat.Damage => damageFactor * (raises * value + steps),
            Stat.Defence => 100_000 * (raises * (value + 5) + steps),
            _ => OfCritical((int)value, raises),
        };
    }

    private static long OfCritical(int level, int raises)
    {
        long sum = 0;
        for (int i = 0; i < raises; i++)
            sum += Critical[Math.Clamp(level + i, 0, Critical.Length - 1)];
        return sum;
    }
}
