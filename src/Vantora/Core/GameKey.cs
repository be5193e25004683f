namespace Vantora.Core;

/// <summary>The keys that the game itself knows. Text is typed through characters, not through these.</summary>
internal enum GameKey
{
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    LeftSoft, RightSoft,
    Back,
    Tab,
    Up, Down, Left, Right,

    /// <summary>Enter: strikes, and confirms a text.</summary>
    Fire,

    /// <summary>Leaves whatever lies over the game, without a choice.</summary>
    Escape,

    /// <summary>Shows the player's other character.</summary>
    OtherClient,
}
