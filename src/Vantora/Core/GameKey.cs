namespace Vantora.Core;

/// <summary>The keys that the game itself knows. Text is typed through characters, not through these.</summary>
internal enum GameKey
{
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Star, Hash,
    LeftSoft, RightSoft,
    Back,

    /// <summary>Enter where it confirms a text; pressed together with <see cref="Fire"/>.</summary>
    Confirm,
    Tab,
    Q,
    Up = 21, Down, Left, Right,
    Fire,
    Count = 30,
}
