using Vantora.Draw;
using Vantora.Platform;
using Vantora.Ui;

namespace Vantora.Core;

/// <summary>
/// The surface of one client: its current screen and the layers above it. It hands the player's input to whatever is on top,
/// ticks the rest and paints everything in its order. Each part is guarded by itself, so that a broken one never takes the
/// others with it.
/// </summary>
internal sealed class GameCanvas(GameClient client)
{
    private const int LastTick = 10000;
    private const int LongestPaste = 2500;

    public int Width => client.App.Scale.Width;
    public int Height => client.App.Scale.Height;
    public int HalfWidth => Width / 2;
    public int HalfHeight => Height / 2;

    /// <summary>Ticks since the last wrap at 10,000.</summary>
    public int TickCount { get; private set; }

    /// <summary>The clock at the last fifth tick: for the many objects that needn't know it more exactly.</summary>
    public long CachedTime { get; private set; }

    public ScreenBase? CurrentScreen { get; private set; }

    public FramePainter Frames { get; } = new(client);
    public Dialogs Dialogs { get; } = new(client);
    public Menu Menu { get; } = new(client);
    public ChatLine ChatLine { get; } = new(client);
    public CentreNotice Notice { get; } = new(client);

    /// <summary>Something with commands of its own lies over the screen.</summary>
    public bool HasWidgetOnTop => Dialogs.IsOpen || Menu.IsOpen || ChatLine.IsOpen;

    /// <summary>Keys and characters go to this field while the player writes in it.</summary>
    public ITextTarget? TextTarget { get; set; }

    /// <summary>For <see cref="ScreenBase.Show"/>, which everybody else calls.</summary>
    internal void SetScreen(ScreenBase screen)
    {
        CurrentScreen?.Hide();
        CurrentScreen = screen;
    }

    /// <summary>The player sees this client again.</summary>
    public void Reveal()
    {
    }

    /// <summary>The player sees the other client: what was held is let go.</summary>
    public void Hide()
    {
        client.Input.ClearPointer();
        client.Input.ClearKeyPress();
        client.Input.ClearKeyHold();
    }

    /// <summary>
    /// Takes what the player did before this tick. A second press waits for the next tick, so that each click and each key acts
    /// once, however fast they come.
    /// </summary>
    public void TakeInput(Queue<InputEvent> input)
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

    public void Update()
    {
        if (TickCount % 5 == 0)
            CachedTime = client.Clock.Now;
        TickCount = TickCount >= LastTick ? 0 : TickCount + 1;
        client.Messages.Update();
        client.SmallImages.Update();
        client.NamedImages.Update();
        if (CurrentScreen is { } screen)
        {
            Guard("Updating a screen", screen, static s => s.Update());
            Guard("Handling a screen's keys", screen, static s => s.UpdateKey());
        }

        client.Input.WheelDelta = 0;
    }

    public void Paint(DrawContext g)
    {
        try
        {
            CurrentScreen?.Paint(g);
        }
        catch (Exception e)
        {
            client.Log.Failure("Painting a screen", e);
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
                TextTarget?.KeyPress(happened.Key, happened.Modifiers);
                break;
            case InputKind.KeyUp:
                KeyUp(happened.Key);
                break;
            case InputKind.Typed:
                TextTarget?.Type(happened.Character);
                break;
        }
    }

    private void KeyDown(Key key, KeyModifiers modifiers)
    {
        if (TextTarget is { } field)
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
        client.Input.TypedKey = code;
        if (CurrentScreen is { } screen)
            Guard("Handling a key", (screen, code), static k => k.screen.KeyPress(k.code));
        if (KeyCodes.StateOf(code) is { } state)
            client.Input.PressKey(state);
    }

    private void KeyUp(Key key)
    {
        client.Input.TypedKey = 0;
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

    private void Guard<T>(string work, T subject, Action<T> act)
    {
        try
        {
            act(subject);
        }
        catch (Exception e)
        {
            client.Log.Failure(work, e);
        }
    }
}
