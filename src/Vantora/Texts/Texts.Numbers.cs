using System.Globalization;

namespace Vantora;

/// <summary>Numbers as different places of the game write them. Each place has its own habit, and players know them.</summary>
internal static partial class Texts
{
    private static readonly string[] LargeUnits = ["", "k", "Triệu", "Tỷ", "k Tỷ", "m Tỷ", "B Tỷ"];

    /// <summary>Money with one decimal: 2,5Tỉ, 1,1Tr, 999999.</summary>
    public static string FormatShort(long value) => value switch
    {
        >= 1_000_000_000 => WithTenths(value, 1_000_000_000, Billion),
        >= 1_000_000 => WithTenths(value, 1_000_000, Million),
        _ => Plain(value),
    };

    /// <summary>Up to two decimals from ten thousand on: 1,05Tỉ, 12,34k, 9999.</summary>
    public static string FormatNumber(long value) => value switch
    {
        >= 1_000_000_000 => WithHundredths(value, 1_000_000_000, Billion),
        >= 1_000_000 => WithHundredths(value, 1_000_000, Million),
        >= 10_000 => WithHundredths(value, 1000, "k"),
        _ => Plain(value),
    };

    public static string FormatDouble(double value) => value <= long.MaxValue ? FormatNumber((long)value) : FormatBigNumber(value);

    /// <summary>All digits below a billion, then a unit: 999.999.999, 1.99 Tỷ.</summary>
    public static string FormatBigNumber(double value)
    {
        if (value < 1_000_000_000)
            return FormatWhole(value);
        int unit = 0;
        while (value >= 1000 && unit < LargeUnits.Length - 1)
        {
            value /= 1000;
            unit++;
        }

        // The small addition keeps 1.15 from becoming 1.14.
        double cut = Math.Floor(value * 100 + 1e-9) / 100;
        return cut.ToString("0.##", CultureInfo.InvariantCulture) + " " + LargeUnits[unit];
    }

    /// <summary>All digits in groups of three: 1.234.567.</summary>
    public static string FormatGrouped(long value) => value.ToString("#,0", CultureInfo.InvariantCulture).Replace(',', '.');

    /// <summary>A thing, and how many of it lie in a pile: 67 Linh thạch.</summary>
    public static string FormatPile(int quantity, string name) => quantity > 1 ? $"{FormatGrouped(quantity)} {name}" : name;

    /// <summary>Rounded to a whole number, in groups of three.</summary>
    public static string FormatWhole(double value) => value.ToString("#,0", CultureInfo.InvariantCulture).Replace(',', '.');

    /// <summary>Always one decimal from a thousand on: 1.5K, 2.0M.</summary>
    public static string FormatCompact(double value) => value switch
    {
        >= 1_000_000_000 => (value / 1_000_000_000).ToString("0.0B", CultureInfo.InvariantCulture),
        >= 1_000_000 => (value / 1_000_000).ToString("0.0M", CultureInfo.InvariantCulture),
        >= 1000 => (value / 1000).ToString("0.0K", CultureInfo.InvariantCulture),
        _ => value.ToString("0", CultureInfo.InvariantCulture),
    };

    /// <summary>Small units and up to two decimals from a thousand on: 5,23k, -1,5m, 2b.</summary>
    public static string AbbreviateNumber(long value)
    {
        long size = Math.Abs(Math.Max(value, -long.MaxValue));
        string text = size switch
        {
            > 999_999_999 => WithHundredths(size, 1_000_000_000, "b"),
            > 999_999 => WithHundredths(size, 1_000_000, "m"),
            > 999 => WithHundredths(size, 1000, "k"),
            _ => Plain(size),
        };
        return value < 0 ? "-" + text : text;
    }

    private static string WithTenths(long value, long unit, string name)
    {
        long tenths = value % unit / (unit / 10);
        return Plain(value / unit) + (tenths == 0 ? "" : "," + Plain(tenths)) + name;
    }

    private static string WithHundredths(long value, long unit, string name)
    {
        long hundredths = value % unit * 100 / unit;
        string decimals = hundredths switch
        {
            0 => "",
            _ when hundredths % 10 == 0 => "," + Plain(hundredths / 10),
            < 10 => ",0" + Plain(hundredths),
            _ => "," + Plain(hundredths),
        };
        return Plain(value / unit) + decimals + name;
    }

    private static string Plain(long value) => value.ToString(CultureInfo.InvariantCulture);
}
