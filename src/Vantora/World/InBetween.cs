using Vantora.Client;

namespace Vantora.World;

/// <summary>Something whose place changes from tick to tick.</summary>
internal interface IMoving
{
    int X { get; }
    int Y { get; }

    /// <summary>Moves it with everything that belongs to it, only for the painter.</summary>
    void Shift(int dx, int dy);
}

/// <summary>
/// Ticks and frames come in different rhythms, and whatever moves would stutter. So a frame shows the world a little late: on its
/// way from the last tick to this one.
/// </summary>
internal sealed class InBetween(GameClient client)
{
    /// <summary>Whoever moves farther in one tick didn't walk there.</summary>
    private const int LongestStep = 80;

    /// <summary>Everything that may move, and where it was one tick ago.</summary>
    private readonly List<(IMoving Mover, int X, int Y)> _last = [];
    private readonly List<(IMoving Mover, int Dx, int Dy)> _shifted = [];
    private int _tick;

    /// <summary>How far a frame is on the way from the last tick to this one, 0 to 1.</summary>
    public float Passed => _tick == client.Canvas.TickCount ? client.App.TickPassed : 1;

    /// <summary>A tick begins.</summary>
    public void Remember()
    {
        var world = client.World;
        _tick = client.Canvas.TickCount;
        _last.Clear();
        Remember(world.Camera);
        Remember(client.MyChar);
        foreach (var character in world.Characters)
            Remember(character);
        foreach (var mob in world.Mobs)
            Remember(mob);
        foreach (var item in world.GroundItems)
            Remember(item);
        foreach (var vehicle in world.Vehicles)
            Remember(vehicle);
    }

    /// <summary>Puts everything where it is seen in this frame, until <see cref="End"/>.</summary>
    public void Begin()
    {
        float left = 1 - Passed;
        if (left == 0)
            return;   // the world stands still
        foreach (var (mover, x, y) in _last)
        {
            int dx = x - mover.X, dy = y - mover.Y;
            if ((dx == 0 && dy == 0) || Math.Abs(dx) > LongestStep || Math.Abs(dy) > LongestStep)
                continue;
            (dx, dy) = ((int)MathF.Round(dx * left), (int)MathF.Round(dy * left));
            mover.Shift(dx, dy);
            _shifted.Add((mover, dx, dy));
        }
    }

    public void End()
    {
        foreach (var (mover, dx, dy) in _shifted)
            mover.Shift(-dx, -dy);
        _shifted.Clear();
    }

    private void Remember(IMoving mover) => _last.Add((mover, mover.X, mover.Y));
}
