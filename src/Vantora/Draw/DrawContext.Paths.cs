using System.Numerics;
using Vantora.Platform;

namespace Vantora.Draw;

/// <summary>Shapes made of points.</summary>
internal sealed partial class DrawContext
{
    /// <summary>Fills what lies between two lines of equally many points. Its edges are sharp: an outline makes them smooth.</summary>
    public void FillBetween(ReadOnlySpan<Vector2> line, ReadOnlySpan<Vector2> other)
    {
        var (from, to) = Bounds(line);
        var (otherFrom, otherTo) = Bounds(other);
        bool isCut = BeginFree(Vector2.Min(from, otherFrom), Vector2.Max(to, otherTo));
        for (int i = 1; i < line.Length; i++)
            Free(OnScreen(line[i - 1]), OnScreen(other[i - 1]), OnScreen(other[i]), OnScreen(line[i]), Colour, Colour);
        EndFree(isCut);
    }

    /// <summary>A line through all points and back to the first one.</summary>
    public void DrawOutline(ReadOnlySpan<Vector2> points, float thickness)
    {
        float half = thickness * _zoom * _magnification / 2;
        var (from, to) = Bounds(points);
        bool isCut = BeginFree(from - new Vector2(half + 1), to + new Vector2(half + 1));
        var faded = Colour.WithAlpha(0);
        var last = OnScreen(points[^1]);
        foreach (var point in points)
        {
            var next = OnScreen(point);
            var along = Vector2.Normalize(next - last);
            var across = new Vector2(-along.Y, along.X);
            Vector2 inner = across * (half - 0.5f), outer = across * (half + 0.5f);
            Free(last - inner, last + inner, next + inner, next - inner, Colour, Colour);
            Free(last + inner, last + outer, next + outer, next + inner, Colour, faded);
            Free(last - inner, last - outer, next - outer, next - inner, Colour, faded);
            last = next;
        }

        EndFree(isCut);
    }

    private (Vector2 From, Vector2 To) Bounds(ReadOnlySpan<Vector2> points)
    {
        Vector2 from = OnScreen(points[0]), to = from;
        foreach (var point in points)
        {
            var place = OnScreen(point);
            (from, to) = (Vector2.Min(from, place), Vector2.Max(to, place));
        }

        return (from, to);
    }

    private Vector2 OnScreen(Vector2 point) => OnScreen(point.X, point.Y);
}
