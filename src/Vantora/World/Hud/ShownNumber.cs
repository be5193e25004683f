using Vantora.Client;

namespace Vantora.World.Hud;

/// <summary>A value of the display as text, written anew only when it changes.</summary>
internal sealed class ShownNumber(ClientProfile profile)
{
    private double _value = double.NaN;
    private string _unit = "";
    private string _text = "";

    public string Text(double value, string unit = "")
    {
        if (value == _value && unit == _unit)
            return _text;
        (_value, _unit) = (value, unit);
        return _text = (profile.ShortHudNumbers ? Texts.FormatCompact(value) : Texts.FormatBigNumber(value)) + unit;
    }
}
