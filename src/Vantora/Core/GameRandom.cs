namespace Vantora.Core;

/// <summary>All chance of one client.</summary>
internal sealed class GameRandom(int seed)
{
    private readonly Random _source = new(seed);

    /// <summary>0 to n − 1; 0 for an n of 0.</summary>
    public int Next(int n) => n <= 0 ? 0 : _source.Next(n);

    /// <summary>a to b − 1, or b when both are equal.</summary>
    public int Range(int a, int b) => a >= b ? b : a + _source.Next(b - a);

    /// <summary>As <see cref="Next"/>, with either sign.</summary>
    public int NextSigned(int n)
    {
        int value = Next(n);
        return _source.Next(2) != 0 ? value : -value;
    }

    public bool OneIn(int n) => Next(n) == 0;
}
