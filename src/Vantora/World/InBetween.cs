using Vantora.Core;

namespace Vantora.World;

/// <summary>Something whose place changes from tick to tick.</summary>
internal interface IMoving
{
    int X { get; }
    int Y { get; }

    /// <summary>Where it was one tick ago.</summary>
    (int X, int Y) LastPlace { get; set; }

    /// <summary>Moves it with everything that belongs to it, and nothing comes of it.</summary>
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

    private readonly List<(IMoving Mover, int Dx, int Dy)> _shifted = [];

    /// <summary>A tick begins.</summary>
    public void Remember()
    {
        var world = client.World;
        Remember(world.Camera);
        Remember(client.MyChar);
        foreach (var character in world.Characters)
            Remember(character);
        foreach (var mob in world.Mobs)
            Remember(mob);

        static void Remember(IMoving mover) => mover.LastPlace = (mover.X, mover.Y);
    }

    /// <summary>Puts everything where it is seen in this frame, until <see cref="End"/>.</summary>
    public void Begin()
    {
        var world = client.World;
        float left = 1 - client.App.TickPassed;
        Shift(world.Camera, left);
        Shift(client.MyChar, left);
        foreach (var character in world.Characters)
            Shift(character, left);
        foreach (var mob in world.Mobs)
            Shift(mob, left);
    }

    public void End()
    {
        foreach (var (mover, dx, dy) in _shifted)
            mover.Shift(-dx, -dy);
        _shifted.Clear();
    }

    private void Shift(IMoving mover, float left)
    {
        int dx = mover.LastPlace.X - mover.X, dy = mover.LastPlace.Y - mover.Y;
        if ((dx == 0 && dy == 0) || Math.Abs(dx) > LongestStep || Math.Abs(dy) > LongestStep)
            return;
        (dx, dy) = ((int)MathF.Round(dx * left), (int)MathF.Round(dy * left));
        mover.Shift(dx, dy);
        _shifted.Add((mover, dx, dy));
    }
}
