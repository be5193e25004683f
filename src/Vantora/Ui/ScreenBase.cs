using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>A view that fills the canvas. One is current; it is updated and painted below everything else.</summary>
internal abstract class ScreenBase(GameClient client)
{
    protected GameClient Client { get; } = client;
    protected GameInput Input => Client.Input;

    public Command? LeftCommand { get; set; }
    public Command? CenterCommand { get; set; }
    public Command? RightCommand { get; set; }

    /// <summary>Makes this the current screen. The input that led here doesn't act on it.</summary>
    public virtual void Show()
    {
        Input.ClearKeyPress();
        Input.ClearKeyHold();
        Client.Canvas.SetScreen(this);
    }

    /// <summary>Another screen is about to be shown.</summary>
    public virtual void Hide()
    {
    }

    /// <summary>A key went down; it comes as a code of <see cref="KeyCodes"/>.</summary>
    public virtual void KeyPress(int code)
    {
    }

    public virtual void Update()
    {
    }

    public virtual void UpdateKey()
    {
    }

    public virtual void Paint(DrawContext g)
    {
    }
}
