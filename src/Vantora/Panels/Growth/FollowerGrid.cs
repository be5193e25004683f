using Vantora.Core;

namespace Vantora.Panels.Growth;

/// <summary>The eight places around a pet's figure, counted from the upper left corner of what scrolls.</summary>
internal static class FollowerGrid
{
    private const int Step = PanelPage.UsualRowHeight, Top = 100;

    /// <summary>From the middle line, by the number of the worn thing.</summary>
    private static readonly (int X, int Y)[] Places = [(-35, -35), (-45, 40), (35, -35), (45, 40), (0, 5), (65, 85), (0, -75), (-65, 85)];

    public static int Count => Places.Length;

    public static Box PlaceOf(int slot, int width) => new(width / 2 - Step / 2 + Places[slot].X, Top + Places[slot].Y, Step - 1, Step - 1);

    public static int IndexAt(int x, int y, int width, int count)
    {
        for (int i = 0; i < count; i++)
        {
            if (PlaceOf(i, width).Contains(x, y))
                return i;
        }

        return PanelPage.None;
    }
}
