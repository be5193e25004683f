namespace Vantora.Core.Settings;

/// <summary>A setting that is a text of the player's own.</summary>
internal sealed class Words() : Setting("")
{
    private string _text = "";

    public override string Text => _text;

    public override void Read(string text) => _text = text;

    public void Set(string text)
    {
        _text = text;
        Save();
    }
}
