using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>
/// Something that lies over the screen: the panel, a dialog, a conversation, a notice. The canvas keeps them in one list, from
/// which follows what hides what, and who gets the input.
/// </summary>
internal interface ILayer
{
    /// <summary>
    /// The player has to do with it: keys and pointer are its own, and nothing below it gets any. Notices are never open.
    /// </summary>
    bool IsOpen => false;

    /// <summary>It lies over the world alone: with another screen it is neither seen nor moved.</summary>
    bool IsOfWorld => false;

    /// <summary>Once a tick: motion, countdowns. What is open stands still while something else that is open lies over it.</summary>
    void Update()
    {
    }

    /// <summary>Once a tick in place of that while it stands still, for what it shows and may change.</summary>
    void UpdateCovered()
    {
    }

    /// <summary>Acts on keys and pointer, once a tick while it is open and on top.</summary>
    void HandleInput()
    {
    }

    /// <summary>Lets a notice act on its clicks, or a key of its own, while nothing open lies over it; true when they mean nothing below it.</summary>
    bool TakePointer() => false;

    /// <summary>Draws, if there is anything to be seen, and changes nothing.</summary>
    void Paint(DrawContext g);
}
