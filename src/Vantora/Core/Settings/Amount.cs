using System.Globalization;
using System.Numerics;

namespace Vantora.Core.Settings;

/// <summary>A setting that is a number between limits.</summary>
internal sealed class Amount<T>(string caption, T start, T least, T most) : Setting(caption)
    where T : struct, INumber<T>
{
    private readonly T _start = start;
    private T _value = start;

    /// <summary>The value when the stored text is no number.</summary>
    public T Otherwise { get; init; } = start;

    /// <summary>A number beyond the limits becomes the nearest one that is allowed, not the start value.</summary>
    public bool IsClamped { get; init; }

    public T Value
    {
        get => _value;
        set
        {
            value = Allowed(value);
            if (_value == value)
                return;
            _value = value;
            Save();
        }
    }

    public override string Text => _value.ToString(null, CultureInfo.InvariantCulture);

    public override void Read(string text) => _value = Parse(text);

    /// <summary>Takes and stores what the player typed.</summary>
    public void Set(string text) => Value = Parse(text);

    private T Parse(string text) => T.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? Allowed(value) : Otherwise;

    private T Allowed(T value) => value >= least && value <= most ? value : IsClamped && !T.IsNaN(value) ? T.Clamp(value, least, most) : _start;
}
