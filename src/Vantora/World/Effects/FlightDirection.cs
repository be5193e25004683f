using Vantora.Draw;

namespace Vantora.World.Effects;

/// <summary>
/// Sixteen directions from three pictures: level, at 22.5 and at 45 degrees. The others are those pictures mirrored and turned.
/// </summary>
internal static class FlightDirection
{
    private static readonly int[] Bounds = [0, 15, 37, 52, 75, 105, 127, 142, 165, 195, 217, 232, 255, 285, 307, 322, 345, 370];
    private static readonly int[] Pictures = [0, 1, 2, 1];
    private static readonly int[] Transforms = [0, 0, 0, 7, 6, 6, 6, 2, 2, 3, 3, 4, 5, 5, 5, 1];

    /// <param name="angle">0 to the right, 90 up.</param>
    public static (int Picture, Transform Transform) Of(int angle)
    {
        int sector = Sector(angle);
        return (Pictures[sector % Pictures.Length], (Transform)Transforms[sector]);
    }

    private static int Sector(int angle)
    {
        for (int i = 0; i < Transforms.Length; i++)
        {
            if (angle >= Bounds[i] && angle <= Bounds[i + 1])
                return i;
        }

        return 0;
    }
}
