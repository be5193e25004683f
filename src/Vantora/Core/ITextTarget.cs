using System.Text;

namespace Vantora.Core;

/// <summary>The text field that the player is writing in. It gets what he presses before the game does.</summary>
internal interface ITextTarget
{
    void Type(Rune sign);

    /// <summary>Moves the caret, selects, deletes, copies. False for a key that isn't for writing: it means something to the game.</summary>
    bool KeyPress(Platform.Key key, Platform.KeyModifiers modifiers);
}
