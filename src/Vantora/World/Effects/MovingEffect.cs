using Vantora.Core;
using Vantora.Data;
using Vantora.Draw;

namespace Vantora.World.Effects;

/// <summary>A part of a special skill on its way to a point, in one of 24 directions.</summary>
internal sealed class MovingEffect
{
    private const int Level = 12;

    private static readonly int[] DirectionBySector = [12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1, 0, 23, 22, 21, 20, 19, 18, 17, 16, 15, 14, 13];
    private static readonly int[] GroupByDirection = [0, 0, 2, 1, 1, 2];
    private static readonly int[] TransformByDirection = [2, 2, 3, 3, 3, 4, 5, 5, 5, 5, 5, 1, 0, 0, 0, 0, 0, 7, 6, 6, 6, 6, 6, 2];

    public int X { get; set; }
    public int Y { get; set; }
    public int TargetX { get; set; }
    public int TargetY { get; set; }
    public int StepX { get; private set; }
    public int StepY { get; private set; }
    public int Direction { get; private set; }
    public int Tick { get; private set; }

    /// <param name="speed">Units a step.</param>
    public void AimAt(int speed) => ComputeStep(TargetX - X, TargetY - Y, speed);

    public void ComputeStep(int dx, int dy, int speed)
    {
        Direction = DirectionOf(GameMath.AngleOf(dx, dy));
        int steps = speed == 0 ? 1 : Math.Max(1, GameMath.VectorLength(dx, dy) / speed);
        StepX = StepOf(dx, steps);
        StepY = StepOf(dy, steps);
    }

    /// <summary>One step toward a point that may move; it is never passed.</summary>
    public void FollowTo(int x, int y)
    {
        if (x - X >= 2)
            Direction = DirectionOf(GameMath.AngleOf(x - X, y - Y));
        (X, StepX) = Follow(X, x, StepX);
        (Y, StepY) = Follow(Y, y, StepY);
        Tick++;
    }

    /// <param name="g">Where to draw.</param>
    /// <param name="image">Its frames; a strip of more than two has three groups of them, for the directions.</param>
    /// <param name="anchor">Point of the picture that lies on the effect's place.</param>
    /// <param name="isFixed">The frames are the same in all directions.</param>
    public void Paint(DrawContext g, NamedImage? image, Anchor anchor, bool isFixed)
    {
        if (image is null)
            return;
        int count = Math.Max(1, image.FrameCount), frame = Tick / 3 % count;
        if (count > 2 && !isFixed)
        {
            int perGroup = count / 3;
            frame = (count < 4 ? Tick : Tick / 3) % perGroup + perGroup * GroupByDirection[Direction % GroupByDirection.Length];
        }

        image.DrawFrame(g, frame, X, Y, (Transform)TransformByDirection[Direction], anchor);
    }

    internal static int DirectionOf(int angle) => angle is < 16 or > 345 ? Level : DirectionBySector[(angle - 15) / 15 + 1];

    private static int StepOf(int way, int steps)
    {
        int step = way / steps;
        return step == 0 ? Math.Sign(way) : step;
    }

    private static (int Place, int Step) Follow(int from, int to, int step) =>
        step == 0 || Math.Abs(to - from) < Math.Abs(step) ? (to, 0) : (from + step, step);
}
