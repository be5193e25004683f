using Vantora.Core;

namespace Vantora.World;

/// <summary>A light that circles a place.</summary>
internal sealed class LightRing(int x, int y, int radius)
{
    private const int Points = 120;
    private const int DegreesPerPoint = 3;
    private const int PointsBetweenSparks = 10;

    private int _point;

    public int Radius => radius;
    public int X => x + radius * GameMath.Cos(_point * DegreesPerPoint) / 1024;
    public int Y => y - radius * GameMath.Sin(_point * DegreesPerPoint) / 1024;

    /// <summary>One tick; true when it throws a spark.</summary>
    public bool Advance()
    {
        _point = (_point + 1) % Points;
        return _point % PointsBetweenSparks == 0;
    }
}
