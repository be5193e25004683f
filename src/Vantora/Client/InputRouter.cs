using Vantora.Core;
using Vantora.Platform;

namespace Vantora.Client;

/// <summary>
/// Tells what the player did to whom it is meant for: characters to the text field that he writes in, keys to the screen, and the
/// state of keys and pointer to <see cref="GameInput"/>, from which everybody reads it in the tick.
/// </summary>
internal sealed class InputRouter(GameClient client)
{
    private const int LongestPaste = 2500;

    /// <summary>
    /// Takes what the player did before this tick. A second press waits for the next tick, so that each click and each key acts
    /// once, however fast they come.
    /// </summary>
    public void Take(Queue<InputEvent> input)
    {
        bool isPressed = false;
        while (input.TryPeek(out var happened))
        {
            if (happened.Kind is InputKind.PointerDown or InputKind.KeyDown)
            {
                if (isPressed)
                    return;
                isPressed = true;
            }

            input.Dequeue();
            Handle(happened);
        }
    }

    private void Handle(in InputEvent happened)
    {
        int zoom = client.App.Scale.Zoom;
        int x = happened.X / zoom, y = happened.Y / zoom;
        switch (happened.Kind)
        {
            case InputKind.PointerDown:
                client.Input.MovePointer(x, y);
                client.Input.PressPointer(x, y);
                break;
            case InputKind.PointerMoved:
                client.Input.MovePointer(x, y);
                break;
            case InputKind.PointerUp:
                client.Input.ReleasePointer(x, y);
                break;
            case InputKind.Wheel:
                client.Input.WheelDelta += (int)(happened.Wheel * 10);
                break;
            case InputKind.KeyDown:
                KeyDown(happened.Key, happened.Modifiers);
                break;
            case InputKind.KeyRepeated:
                client.Canvas.TextTarget?.KeyPress(happened.Key, happened.Modifiers);
                break;
            case InputKind.KeyUp:
                KeyUp(happened.Key);
                break;
            case InputKind.Typed:
                client.Canvas.TextTarget?.Type(happened.Character);
                break;
        }
    }

    private void KeyDown(Key key, KeyModifiers modifiers)
    {
        client.Input.IsControlHeld = modifiers.HasFlag(KeyModifiers.Control);
        if (client.Canvas.TextTarget is { } field)
        {
            if (key == Key.V && modifiers.HasFlag(KeyModifiers.Control))
                field.Paste(OneLine(client.App.Machine.ClipboardText ?? ""));
            else
                field.KeyPress(key, modifiers);
            if (WritesText(key))
                return;
        }

        Press(KeyCodes.Of(key, modifiers));
        if (key == Key.Equal)
            Press(modifiers.HasFlag(KeyModifiers.Shift) ? '+' : '=');
    }

    private void Press(int code)
    {
        if (code == 0)
            return;
        if (client.Canvas.CurrentScreen is { } screen && !client.Canvas.Dialogs.IsOpen)
            client.Log.Guard("Handling a key", (screen, code), static k => k.screen.KeyPress(k.code));
        if (KeyCodes.StateOf(code) is { } state)
            client.Input.PressKey(state);
    }

    private void KeyUp(Key key)
    {
        if (KeyCodes.StateOf(KeyCodes.Of(key, KeyModifiers.None)) is { } state)
            client.Input.ReleaseKey(state);
    }

    /// <summary>Keys that a text field uses up; all others reach the game, too.</summary>
    private static bool WritesText(Key key) => key is >= Key.A and <= Key.Backslash or Key.Backspace or Key.Delete or Key.Home or Key.End or Key.Left or Key.Right;

    private static string OneLine(string text)
    {
        text = text.ReplaceLineEndings(" ").Replace('\t', ' ').Replace("  ", " ", StringComparison.Ordinal);
        return text.Length > LongestPaste ? text[..LongestPaste] : text;
    }
}
