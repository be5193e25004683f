namespace Vantora.Core;

/// <summary>The text field that the player is writing in.</summary>
internal interface ITextTarget
{
    void Type(char character);

    void Paste(string text);

    /// <summary>Keys that move the caret, select or delete.</summary>
    void KeyPress(Platform.Key key, Platform.KeyModifiers modifiers);
}
