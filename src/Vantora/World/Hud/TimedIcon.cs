using Vantora.Core;

namespace Vantora.World.Hud;

/// <summary>An effect that runs out: what the display shows of it.</summary>
/// <param name="clock">The client's clock.</param>
/// <param name="id">Small image of an item, or the number of a labelled effect.</param>
internal sealed class TimedIcon(GameClock clock, int id)
{
    private readonly SecondHand _second = new(clock);
    private bool _isEndless;
    private string _unit = "";
    private int _number;
    private int _total;

    public int Id { get; } = id;

    public int SecondsLeft { get; private set; }

    /// <summary>What is left of the first duration.</summary>
    public int Percent { get; private set; } = 100;

    public bool IsOver { get; private set; }

    /// <summary>What the effect is called.</summary>
    public string Label { get; private set; } = "";

    /// <summary>The time that is left, in minutes as long as there are any.</summary>
    public string Text { get; private set; } = "";

    /// <summary>Begins, or begins again. The share that is left counts from the first duration. Labelled effects may have no end: -1.</summary>
    public void Start(int seconds, string? label = null)
    {
        if (_total == 0 || label is not null)
            _total = seconds;
        _isEndless = label is not null && seconds == -1;
        (Label, SecondsLeft) = (label ?? "", seconds);
        _second.Restart();
        _unit = "";
        IsOver = false;
        Write();
    }

    public void Update()
    {
        if (!_second.Advance())
            return;
        SecondsLeft = Math.Max(0, SecondsLeft - 1);
        IsOver = SecondsLeft == 0 && !_isEndless;
        if (_total > 0)
            Percent = SecondsLeft * 100 / _total;
        Write();
    }

    private void Write()
    {
        var (number, unit) = _isEndless ? (0, " ") : SecondsLeft > 60 ? (SecondsLeft / 60, "'") : (SecondsLeft, "s");
        if (number == _number && unit == _unit)
            return;
        (_number, _unit) = (number, unit);
        Text = unit == " " ? "" : $"{number}{unit}";
    }
}
