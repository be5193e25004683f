using Vantora.Platform;

namespace Vantora.Core;

/// <summary>A letter, digit or sign pressed for what it does in the game, not to write it.</summary>
internal readonly record struct HotKey(char Sign, bool HasControl);

/// <summary>What the keys of the keyboard mean in the game.</summary>
internal static class KeyMap
{
    /// <summary>The key as the game knows it; null for those that are only hot keys, or nothing.</summary>
    public static GameKey? KeyOf(Key key) => key switch
    {
        >= Key.D0 and <= Key.D9 => GameKey.Digit0 + (key - Key.D0),
        Key.F1 => GameKey.LeftSoft,
        Key.F2 => GameKey.RightSoft,
        Key.F3 => GameKey.OtherClient,
        Key.Backspace => GameKey.Back,
        Key.Tab => GameKey.Tab,
        Key.Up => GameKey.Up,
        Key.Down => GameKey.Down,
        Key.Left => GameKey.Left,
        Key.Right => GameKey.Right,
        Key.Enter or Key.KeypadEnter => GameKey.Fire,
        Key.Escape => GameKey.Escape,
        _ => null,
    };

    public static HotKey? HotKeyOf(Key key, KeyModifiers modifiers)
    {
        bool shift = modifiers.HasFlag(KeyModifiers.Shift);
        char? sign = key switch
        {
            >= Key.A and <= Key.Z => (char)('a' + (key - Key.A)),
            Key.D2 when shift => '@',
            >= Key.D0 and <= Key.D9 => (char)('0' + (key - Key.D0)),
            Key.Space => ' ',
            Key.Comma => ',',
            Key.Period => '.',
            Key.Minus => shift ? '_' : '-',
            Key.Equal => shift ? '+' : '=',
            _ => null,
        };
        return sign is null ? null : new HotKey(sign.Value, modifiers.HasFlag(KeyModifiers.Control));
    }
}
