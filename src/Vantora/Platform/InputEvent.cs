using System.Text;

namespace Vantora.Platform;

/// <summary>One thing the player did. Positions are screen pixels.</summary>
internal readonly record struct InputEvent(InputKind Kind, int X = 0, int Y = 0, Key Key = Key.None, KeyModifiers Modifiers = KeyModifiers.None, Rune Sign = default, float Wheel = 0);

internal enum InputKind
{
    PointerDown,
    PointerMoved,
    PointerUp,
    Wheel,
    KeyDown,
    KeyRepeated,
    KeyUp,

    /// <summary>A typed character, as the keyboard layout or an input method made it.</summary>
    Typed,
}

[Flags]
internal enum KeyModifiers
{
    None = 0,
    Shift = 1,
    Control = 2,
    Alt = 4,
}

internal enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    Space, Minus, Period, Comma, Equal, Slash, Semicolon, Apostrophe, Grave, LeftBracket, RightBracket, Backslash,
    Up, Down, Left, Right,
    Enter, KeypadEnter, Backspace, Delete, Tab, Escape, Home, End, PageUp, PageDown, Insert,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
}
