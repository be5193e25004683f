namespace Vantora.Core;

/// <summary>A place on the canvas or on the map, in canvas units. What is painted and what is clicked read the same one.</summary>
internal readonly record struct Box(int X, int Y, int Width, int Height)
{
    public int Right => X + Width;
    public int Bottom => Y + Height;
    public int MiddleX => X + Width / 2;
    public int MiddleY => Y + Height / 2;

    public static Box Around(int middleX, int middleY, int width, int height) => new(middleX - width / 2, middleY - height / 2, width, height);

    /// <summary>Whether a point lies in it, all edges included.</summary>
    public bool Contains(int x, int y) => x >= X && x <= Right && y >= Y && y <= Bottom;

    public bool Overlaps(Box other) => X < other.Right && other.X < Right && Y < other.Bottom && other.Y < Bottom;

    /// <summary>Smaller by a margin on each side.</summary>
    public Box Inset(int horizontal, int vertical) => new(X + horizontal, Y + vertical, Width - 2 * horizontal, Height - 2 * vertical);

    public Box Inset(int margin) => Inset(margin, margin);
}
