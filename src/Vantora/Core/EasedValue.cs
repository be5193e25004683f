namespace Vantora.Core;

/// <summary>A number on its way to another: each tick it covers a quarter of what is left, and the remainder is carried on.</summary>
internal sealed class EasedValue
{
    private int _sixteenths;

    public int Value { get; set; }
    public int Target { get; set; }

    public void Update()
    {
        if (Value != Target)
            Value += Step(Target - Value, ref _sixteenths);
    }

    /// <summary>How far to go in this tick.</summary>
    /// <param name="way">What is left.</param>
    /// <param name="sixteenths">The remainder; kept by the caller.</param>
    public static int Step(int way, ref int sixteenths)
    {
        way = sixteenths + 4 * way;
        sixteenths = way & 15;
        return way >> 4;
    }

    public void Jump(int value)
    {
        Value = Target = value;
        _sixteenths = 0;
    }
}
