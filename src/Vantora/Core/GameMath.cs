namespace Vantora.Core;

/// <summary>Integer trigonometry in whole degrees, scaled by 1024, and distances. Movement and effects rely on exactly these results.</summary>
internal static class GameMath
{
    private static readonly int[] SinTable = [.. Enumerable.Range(0, 91).Select(degree => (int)Math.Round(Math.Sin(degree * Math.PI / 180) * 1024))];

    private static readonly int[] TanTable =
        [.. Enumerable.Range(0, 91).Select(degree => degree == 90 ? int.MaxValue : SinTable[degree] * 1024 / SinTable[90 - degree])];

    public static int Sin(int angle)
    {
        angle = NormalizeAngle(angle);
        return angle switch
        {
            < 90 => SinTable[angle],
            < 180 => SinTable[180 - angle],
            < 270 => -SinTable[angle - 180],
            _ => -SinTable[360 - angle],
        };
    }

    public static int Cos(int angle) => Sin(angle + 90);

    public static int NormalizeAngle(int angle)
    {
        angle %= 360;
        return angle < 0 ? angle + 360 : angle;
    }

    /// <summary>Direction of a vector on the screen, 0 to 360: 0 points right, 90 down.</summary>
    public static int AngleOf(int dx, int dy)
    {
        if (dx == 0)
            return dy >= 1 ? 90 : 270;
        int angle = Atan(Math.Abs(unchecked(dy * 1024) / dx));
        return (dx > 0, dy >= 0) switch
        {
            (true, true) => angle,
            (true, false) => 360 - angle,
            (false, false) => 180 + angle,
            (false, true) => 180 - angle,
        };
    }

    /// <summary>A square root that may be one off in either direction; movement has always been tuned to these values.</summary>
    public static int Isqrt(int value)
    {
        if (value < 1)
            return 0;
        int guess = (value + 1) / 2;
        while (true)
        {
            int next = value / (2 * guess) + guess / 2;
            if (Math.Abs(guess - next) <= 1)
                return next;
            guess = next;
        }
    }

    public static int PointDistance(int x1, int y1, int x2, int y2) => VectorLength(x1 - x2, y1 - y2);

    public static int VectorLength(int dx, int dy) => Isqrt(unchecked(dx * dx + dy * dy));

    /// <summary>The smallest angle from 0 to 90 whose tangent, times 1024, reaches the value.</summary>
    private static int Atan(int tangent)
    {
        for (int degree = 0; degree < TanTable.Length; degree++)
        {
            if (TanTable[degree] >= tangent)
                return degree;
        }

        return 0;
    }
}
