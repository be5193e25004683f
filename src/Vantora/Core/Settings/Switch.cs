namespace Vantora.Core.Settings;

/// <summary>A setting that is on or off.</summary>
internal sealed class Switch(string caption, bool isOn = false) : Setting(caption)
{
    private bool _isOn = isOn;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            _isOn = value;
            Save();
        }
    }

    public override string Text => _isOn ? "1" : "0";

    public override void Read(string text) => _isOn = text == "1";
}
