namespace Vantora.LocalServer.Data;

/// <summary>How much power each rank begins with, and what it is called.</summary>
internal static class Levels
{
    public static readonly (long Power, string Name)[] Table =
    [
        (0, "Tập sự"), (1_500, "Học trò"), (5_000, "Võ sinh"), (15_000, "Võ sĩ"), (40_000, "Hiệp khách"), (100_000, "Đại hiệp"), (250_000, "Tông sư"),
        (600_000, "Đại tông sư"), (1_500_000, "Bán tiên"), (5_000_000, "Tiểu tiên"), (20_000_000, "Trung tiên"), (80_000_000, "Đại tiên"),
        (300_000_000, "Địa tiên"), (1_000_000_000, "Thiên tiên"), (5_000_000_000, "Kim tiên"), (20_000_000_000, "Rồng mây"),
    ];

    public static int Of(long power)
    {
        int level = Table.Length - 1;
        while (level > 0 && Table[level].Power > power)
            level--;
        return level;
    }
}
