using Vantora.Platform;

namespace Vantora.Core;

/// <summary>
/// The game's key codes: the character for keys that have one, small negative numbers for the others. Screens receive them,
/// and stored hot keys hold them.
/// </summary>
internal static class KeyCodes
{
    public const int Up = -1;
    public const int Down = -2;
    public const int Left = -3;
    public const int Right = -4;
    public const int Fire = -5;
    public const int Back = -8;
    public const int LeftSoft = -21;
    public const int RightSoft = -22;
    public const int F3 = -23;
    public const int Equal = -25;
    public const int Tab = -26;
    public const int Escape = -27;

    /// <summary>The code of a key of the keyboard, 0 for keys that the game doesn't know.</summary>
    public static int Of(Key key, KeyModifiers modifiers)
    {
        bool shift = modifiers.HasFlag(KeyModifiers.Shift);
        return key switch
        {
            >= Key.A and <= Key.Z => 'a' + (key - Key.A),
            Key.D2 when shift => '@',
            >= Key.D0 and <= Key.D9 => '0' + (key - Key.D0),
            Key.Space => ' ',
            Key.Comma => ',',
            Key.Minus => shift ? '_' : '-',
            Key.Period => '.',
            Key.Up => Up,
            Key.Down => Down,
            Key.Left => Left,
            Key.Right => Right,
            Key.Enter or Key.KeypadEnter => Fire,
            Key.Backspace => Back,
            Key.F1 => LeftSoft,
            Key.F2 => RightSoft,
            Key.F3 => F3,
            Key.Equal => Equal,
            Key.Tab => Tab,
            Key.Escape => Escape,
            _ => 0,
        };
    }

    /// <summary>Where the state of a code is kept, or null when nothing asks for it. Some keys have second codes in older hot keys.</summary>
    public static GameKey? StateOf(int code) => code switch
    {
        >= '0' and <= '9' => GameKey.Digit0 + (code - '0'),
        '*' => GameKey.Star,
        '#' => GameKey.Hash,
        'q' => GameKey.Q,
        Up or (-38) => GameKey.Up,
        Down or (-39) => GameKey.Down,
        Left => GameKey.Left,
        Right => GameKey.Right,
        Fire or '\n' => GameKey.Fire,
        LeftSoft or (-6) => GameKey.LeftSoft,
        RightSoft or (-7) => GameKey.RightSoft,
        Back => GameKey.Back,
        Tab => GameKey.Tab,
        Escape => GameKey.Escape,
        _ => null,
    };
}
