using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>
/// Something that lies over the screen while it is open: a dialog, the menu, a conversation, the panel. The canvas gives the
/// input to the top-most open layer and to nothing below it.
/// </summary>
internal interface ILayer
{
    bool IsOpen { get; }

    /// <summary>Once a tick while open and on top: motion, countdowns.</summary>
    void Update();

    /// <summary>Acts on keys and pointer, once a tick while open and on top.</summary>
    void UpdateKey();

    /// <summary>Draws and changes nothing.</summary>
    void Paint(DrawContext g);
}
