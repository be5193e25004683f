namespace Vantora.World.Characters.Looks;

/// <summary>Where a part of a figure is drawn in a pose.</summary>
/// <param name="Frame">Which of the part's pictures.</param>
/// <param name="Dx">From the middle of the feet, forwards.</param>
/// <param name="Dy">Above the feet.</param>
internal readonly record struct PartPlace(int Frame, int Dx, int Dy);

/// <summary>How head, legs and body stand together in each pose.</summary>
internal readonly record struct Pose(PartPlace Head, PartPlace Leg, PartPlace Body)
{
    /// <summary>Numbers of the poses that the client chooses by itself; skills bring theirs along.</summary>
    public const int Standing = 0, Rising = 7, LevelFlight = 8, Falling = 12, Gathering = 17, Hurt = 23, Teleported = 25, Hanging = 32;

    /// <summary>Poses that are seen from the side; hats have pictures of their own for them.</summary>
    private static readonly HashSet<int> SidePoses = [2, 3, 4, 5, 6, 9, 10, 13, 14, 15, 16, 26, 27, 28, 29];

    private static readonly Pose[] Table =
    [
        new(new(0, -13, 34), new(1, -8, 10), new(1, -9, 16)),
        new(new(0, -13, 35), new(1, -8, 10), new(1, -9, 17)),
        new(new(1, -10, 33), new(2, -10, 11), new(2, -8, 16)),
        new(new(1, -10, 32), new(3, -12, 10), new(3, -11, 15)),
        new(new(1, -10, 34), new(4, -8, 11), new(4, -7, 17)),
        new(new(1, -10, 34), new(5, -12, 11), new(5, -9, 17)),
        new(new(1, -10, 33), new(6, -10, 10), new(6, -8, 16)),
        new(new(0, -9, 36), new(7, -5, 17), new(7, -11, 25)),
        new(new(0, -7, 35), new(0, -18, 22), new(7, -10, 25)),
        new(new(1, -11, 35), new(10, -3, 25), new(12, -10, 26)),
        new(new(1, -11, 37), new(11, -3, 25), new(12, -11, 27)),
        new(new(0, -14, 34), new(12, -8, 21), new(9, -7, 31)),
        new(new(0, -12, 35), new(8, -5, 14), new(8, -15, 29)),
        new(new(1, -9, 34), new(9, -12, 9), new(10, -7, 19)),
        new(new(1, -13, 34), new(9, -12, 9), new(11, -10, 19)),
        new(new(1, -8, 32), new(9, -12, 9), new(2, -6, 15)),
        new(new(1, -8, 32), new(9, -12, 9), new(13, -12, 16)),
        new(new(0, -10, 31), new(9, -12, 9), new(7, -13, 20)),
        new(new(0, -11, 32), new(9, -12, 9), new(8, -15, 26)),
        new(new(0, -9, 33), new(9, -12, 9), new(14, -8, 18)),
        new(new(0, -11, 33), new(9, -12, 9), new(15, -6, 19)),
        new(new(0, -16, 31), new(9, -12, 9), new(9, -8, 28)),
        new(new(0, -14, 34), new(1, -8, 10), new(8, -16, 28)),
        new(new(0, -8, 36), new(7, -5, 17), new(0, -5, 25)),
        new(new(0, -9, 31), new(9, -12, 9), new(0, -6, 20)),
        new(new(2, -9, 36), new(13, -5, 17), new(16, -11, 25)),
        new(new(1, -9, 34), new(8, -5, 13), new(10, -7, 19)),
        new(new(1, -13, 34), new(8, -5, 13), new(11, -10, 19)),
        new(new(1, -8, 32), new(8, -5, 13), new(2, -6, 15)),
        new(new(1, -8, 32), new(8, -5, 13), new(13, -12, 16)),
        new(new(0, -9, 33), new(8, -5, 13), new(14, -8, 18)),
        new(new(0, -11, 33), new(8, -5, 13), new(15, -6, 19)),
        new(new(0, -16, 32), new(8, -5, 13), new(9, -8, 29)),
    ];

    /// <summary>Where a hat is drawn, forwards and down from the head; the last pose has none.</summary>
    private static readonly (int Dx, int Dy)[] HatOffsets =
    [
        (5, -7), (5, -7), (5, -8), (5, -7), (5, -6), (5, -8), (5, -7), (9, 0),
        (11, 1), (4, 0), (4, -1), (4, 8), (6, 5), (6, -6), (2, -5), (7, -8),
        (7, -6), (8, 0), (7, 5), (9, -7), (7, -3), (2, 8), (4, 5), (10, -5),
        (9, -5), (9, -5), (6, -6), (2, -5), (7, -8), (7, -6), (9, -7), (7, -3),
    ];

    public static int Count => Table.Length;

    /// <summary>A pose by number; the standing one for a number that doesn't exist.</summary>
    public static Pose Of(int number) => Table[(uint)number < (uint)Table.Length ? number : 0];

    /// <summary>Somebody who stands breathes: five ticks in, ten out.</summary>
    public static int Breathing(int tick) => tick % 15 > 4 ? 1 : Standing;

    public static bool IsSideways(int number) => SidePoses.Contains(number);

    public static (int Dx, int Dy)? HatOffset(int number) => (uint)number < (uint)HatOffsets.Length ? HatOffsets[number] : null;
}
