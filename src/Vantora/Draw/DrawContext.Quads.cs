using System.Numerics;
using Vantora.Platform;

namespace Vantora.Draw;

/// <summary>From rectangles to quads: turning, cutting and magnifying.</summary>
internal sealed partial class DrawContext
{
    /// <summary>
    /// Where the texture is read: at the target's upper left corner, and how far it moves along the target's upper and left
    /// edge. All in fractions of the source rectangle; one row for each <see cref="Transform"/>.
    /// </summary>
    private static readonly (Vector2 Corner, Vector2 Along, Vector2 Down)[] Turns =
    [
        (new(0, 0), new(1, 0), new(0, 1)),
        (new(0, 1), new(1, 0), new(0, -1)),
        (new(1, 0), new(-1, 0), new(0, 1)),
        (new(1, 1), new(-1, 0), new(0, -1)),
        (new(0, 0), new(0, 1), new(1, 0)),
        (new(0, 1), new(0, -1), new(1, 0)),
        (new(1, 0), new(0, 1), new(-1, 0)),
        (new(1, 1), new(0, -1), new(-1, 0)),
    ];

    /// <summary>Draws a part of a picture turned in any way.</summary>
    /// <param name="image">The picture.</param>
    /// <param name="source">The part, in shares of its size. Its edges should be empty, or they look torn.</param>
    /// <param name="area">What it covers before it is turned.</param>
    /// <param name="place">Turns that into a place of the canvas.</param>
    /// <param name="tint">What it is multiplied with.</param>
    public void DrawTurned(TextureImage image, in Area source, in Area area, in Matrix3x2 place, Colour tint)
    {
        var corner = Vector2.Transform(new Vector2(area.Left, area.Top), place);
        Vector2 along = new Vector2(place.M11, place.M12) * area.Width, down = new Vector2(place.M21, place.M22) * area.Height;
        Vector2 a = OnScreen(corner.X, corner.Y), b = OnScreen(corner.X + down.X, corner.Y + down.Y);
        Vector2 d = OnScreen(corner.X + along.X, corner.Y + along.Y), c = b + d - a;
        bool isCut = BeginFree(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        var texture = image.Texture;
        tint = Dim(tint);
        float left = source.Left * texture.Width, right = source.Right * texture.Width, top = source.Top * texture.Height, bottom = source.Bottom * texture.Height;
        Graphics.DrawQuad(
            texture,
            new Vertex(a.X, a.Y, left, top, tint),
            new Vertex(b.X, b.Y, left, bottom, tint),
            new Vertex(c.X, c.Y, right, bottom, tint),
            new Vertex(d.X, d.Y, right, top, tint));
        EndFree(isCut);
    }

    /// <summary>Draws what the clip leaves of a rectangle, with the same part of the texture.</summary>
    private void DrawCut(ITexture texture, Area source, Area target, Transform transform, Colour tint)
    {
        tint = Dim(tint);
        source = WithoutNeighbours(source, target);
        int turn = (int)transform;
        if ((uint)turn >= Turns.Length)
            turn = 0;
        var (corner, along, down) = Turns[turn];
        if (along.X == 0)
            target = QuarterTurned(target);
        var visible = target.Intersect(_clip);
        if (visible.IsEmpty)
            return;

        var size = new Vector2(source.Width, source.Height);
        var start = new Vector2(source.Left, source.Top) + corner * size;
        along *= size;
        down *= size;
        if (source.Left < 0 || source.Top < 0 || source.Right > texture.Width || source.Bottom > texture.Height)
        {
            visible = visible.Intersect(Covered(texture, target, start, along, down));
            if (visible.IsEmpty)
                return;
        }

        var upperLeft = start + along * ((visible.Left - target.Left) / target.Width) + down * ((visible.Top - target.Top) / target.Height);
        along *= visible.Width / target.Width;
        down *= visible.Height / target.Height;
        var place = Magnify(visible);
        Graphics.DrawQuad(
            texture,
            Corner(place.Left, place.Top, upperLeft, tint),
            Corner(place.Left, place.Bottom, upperLeft + down, tint),
            Corner(place.Right, place.Bottom, upperLeft + along + down, tint),
            Corner(place.Right, place.Top, upperLeft + along, tint));
    }

    /// <summary>
    /// A stretched part of a picture is read from the middle of its outermost texels: between them and the next ones its
    /// neighbours would show.
    /// </summary>
    private Area WithoutNeighbours(in Area source, in Area target)
    {
        float x = target.Width * _magnification == source.Width ? 0 : 0.5f;
        float y = target.Height * _magnification == source.Height ? 0 : 0.5f;
        return new Area(source.Left + x, source.Top + y, source.Right - x, source.Bottom - y);
    }

    /// <summary>The part of a target for which the texture has texels. Past its edges lie other pictures.</summary>
    private static Area Covered(ITexture texture, in Area target, Vector2 start, Vector2 along, Vector2 down)
    {
        var (left, right) = along.X != 0 ? Covered(start.X, along.X, texture.Width) : Covered(start.Y, along.Y, texture.Height);
        var (top, bottom) = down.Y != 0 ? Covered(start.Y, down.Y, texture.Height) : Covered(start.X, down.X, texture.Width);
        return new Area(
            target.Left + left * target.Width, target.Top + top * target.Height, target.Left + right * target.Width, target.Top + bottom * target.Height);
    }

    /// <summary>The same along one edge, in fractions of it.</summary>
    private static (float From, float To) Covered(float start, float way, int length)
    {
        float first = -start / way, last = (length - start) / way;
        return way > 0 ? (first, last) : (last, first);
    }

    private Colour Dim(Colour tint) => Opacity < 1 ? tint.WithAlpha((byte)(tint.A * Opacity)) : tint;

    private static Vertex Corner(float x, float y, Vector2 texel, Colour tint) => new(x, y, texel.X, texel.Y, tint);

    private static Area QuarterTurned(in Area area)
    {
        float x = area.Left + (area.Width - area.Height) / 2, y = area.Top + (area.Height - area.Width) / 2;
        return Area.At(x, y, area.Height, area.Width);
    }

    /// <summary>Magnified edges lie on whole pixels, so that neighbouring tiles still meet.</summary>
    private Area Magnify(in Area area)
    {
        if (_magnification == 1)
            return area;
        var from = Magnify(area.Left, area.Top);
        var to = Magnify(area.Right, area.Bottom);
        return new Area(MathF.Round(from.X), MathF.Round(from.Y), MathF.Round(to.X), MathF.Round(to.Y));
    }

    private Vector2 Magnify(float x, float y) => _magnifiedFrom + (new Vector2(x, y) - _magnifiedFrom) * _magnification;

    /// <summary>The clip where it lies on the screen.</summary>
    private Area MagnifiedClip => Magnify(_clip);
}
