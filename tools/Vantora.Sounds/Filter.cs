namespace Vantora.Sounds;

/// <summary>A state-variable filter: low, band and high part of one signal, with a cutoff that may move.</summary>
internal sealed class Filter
{
    private readonly double _damping;
    private double _g, _low, _band;

    /// <param name="width">Band width: 0.1 sings, 0.7 is neutral, 2 is broad.</param>
    public Filter(double hz, double width)
    {
        _damping = 2 * width;
        Cutoff = hz;
    }

    public double Cutoff { set => _g = Math.Tan(Math.PI * Math.Min(value, Clip.Rate * 0.45) / Clip.Rate); }

    public float Low { get; private set; }
    public float Band { get; private set; }
    public float High { get; private set; }

    public void Step(double input)
    {
        double high = (input - (_damping + _g) * _band - _low) / (1 + _g * (_g + _damping));
        double band = _g * high + _band;
        double low = _g * band + _low;
        _band = _g * high + band;
        _low = _g * band + low;
        (Low, Band, High) = ((float)low, (float)(band * _damping), (float)high);
    }
}
