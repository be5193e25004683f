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

    private readonly int _targetX, _targetY;
    private int _stepX, _stepY, _direction, _tick;

    /// <param name="x">Where it begins.</param>
    /// <param name="y">Where it begins.</param>
    /// <param name="targetX">Where it ends.</param>
    /// <param name="targetY">Where it ends.</param>
    /// <param name="speed">Units a step.</param>
    public MovingEffect(int x, int y, int targetX, int targetY, int speed)
    {
        (X, Y, _targetX, _targetY) = (x, y, targetX, targetY);
        int dx = targetX - x, dy = targetY - y, steps = Math.Max(1, GameMath.VectorLength(dx, dy) / speed);
        (_direction, _stepX, _stepY) = (DirectionOf(GameMath.AngleOf(dx, dy)), StepOf(dx, steps), StepOf(dy, steps));
    }

    public int X { get; private set; }
    public int Y { get; private set; }

    public bool HasArrived => X == _targetX;

    /// <summary>One step toward the point, which is never passed.</summary>
    public void Advance()
    {
        if (_targetX - X >= 2)
            _direction = DirectionOf(GameMath.AngleOf(_targetX - X, _targetY - Y));
        (X, _stepX) = Follow(X, _targetX, _stepX);
        (Y, _stepY) = Follow(Y, _targetY, _stepY);
        _tick++;
    }

    /// <param name="g">Where to draw.</param>
    /// <param name="image">Its frames; a strip of more than two has three groups of them, for the directions.</param>
    public void Paint(DrawContext g, NamedImage image)
    {
        int count = Math.Max(1, image.FrameCount), frame = _tick / 3 % count;
        if (count > 2)
        {
            int perGroup = count / 3;
            frame = (count < 4 ? _tick : _tick / 3) % perGroup + perGroup * GroupByDirection[_direction % GroupByDirection.Length];
        }

        image.DrawFrame(g, frame, X, Y, (Transform)TransformByDirection[_direction], Anchor.Center);
    }

    private static int DirectionOf(int angle) => angle is < 16 or > 345 ? Level : DirectionBySector[(angle - 15) / 15 + 1];

    private static int StepOf(int way, int steps)
    {
        int step = way / steps;
        return step == 0 ? Math.Sign(way) : step;
    }

    private static (int Place, int Step) Follow(int from, int to, int step) =>
        step == 0 || Math.Abs(to - from) < Math.Abs(step) ? (to, 0) : (from + step, step);
}
