namespace Vantora.Draw;

/// <summary>
/// How large everything is drawn: screen pixels for one canvas unit, chosen once when the program starts, and the size of
/// the canvas that follows from it.
/// </summary>
internal sealed class DisplayScale
{
    /// <param name="width">Width of the window in pixels.</param>
    /// <param name="height">Height of the window in pixels.</param>
    /// <param name="chosenLevel">The player's fixed choice, 1 to 4; anything else leaves the choice to the window's size.</param>
    public DisplayScale(int width, int height, int chosenLevel)
    {
        Zoom = chosenLevel is >= 1 and <= 4 ? chosenLevel : Math.Min(width, height) switch
        {
            < 500 => 1,
            < 900 => 2,
            < 1080 => 3,
            _ => 4,
        };
        Width = width / Zoom + width % Zoom;
        Height = height / Zoom + height % Zoom;
    }

    /// <summary>Pixels for one canvas unit, 1 to 4.</summary>
    public int Zoom { get; }

    /// <summary>Width of the canvas in its own units.</summary>
    public int Width { get; }
    public int Height { get; }
}
