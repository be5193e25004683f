namespace Vantora.Draw;

/// <summary>
/// A rectangle in pixels of the window. It has fractions, because a magnified picture may end between two pixels. Places on the
/// canvas are a <see cref="Core.Box"/>.
/// </summary>
internal readonly record struct Area(float Left, float Top, float Right, float Bottom)
{
    public static readonly Area Everything = new(-1e6f, -1e6f, 1e6f, 1e6f);

    public float Width => Right - Left;
    public float Height => Bottom - Top;
    public bool IsEmpty => Right <= Left || Bottom <= Top;

    public static Area At(float x, float y, float width, float height) => new(x, y, x + width, y + height);

    public Area Intersect(in Area other) =>
        new(Math.Max(Left, other.Left), Math.Max(Top, other.Top), Math.Min(Right, other.Right), Math.Min(Bottom, other.Bottom));
}
