namespace Vantora.Ui;

/// <summary>A number on its way to another: each tick it covers a quarter of what is left, and the remainder is carried on.</summary>
internal sealed class EasedValue
{
    private int _sixteenths;

    public int Value { get; set; }
    public int Target { get; set; }

    public void Update()
    {
        if (Value == Target)
            return;
        int way = _sixteenths + 4 * (Target - Value);
        Value += way >> 4;
        _sixteenths = way & 15;
    }

    public void Jump(int value)
    {
        Value = Target = value;
        _sixteenths = 0;
    }
}
