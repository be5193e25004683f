using System.Numerics;
using Vantora.Platform;

namespace Vantora.Draw;

/// <summary>What moves freely: pictures that turn, grow and fade, glows, and light that runs out along a way.</summary>
internal sealed partial class DrawContext
{
    private const int GlowParts = 24;

    /// <summary>Draws a picture around its middle, which may lie between two pixels.</summary>
    /// <param name="degrees">Turns it with the clock.</param>
    public void DrawSprite(TextureImage? image, float x, float y, float scale = 1, float opacity = 1, float degrees = 0, bool isMirrored = false)
    {
        if (image is not null)
            DrawSpriteFrame(image, 0, image.Height, x, y, scale, opacity, degrees, isMirrored);
    }

    /// <summary>Draws one frame of a strip whose frames lie below each other.</summary>
    public void DrawSpriteFrame(TextureImage? image, int frame, int frameHeight, float x, float y, float scale = 1, float opacity = 1, float degrees = 0, bool isMirrored = false)
    {
        if (image is null || opacity <= 0)
            return;
        float width = image.Texture.Width, top = frame * frameHeight * _zoom, bottom = top + frameHeight * _zoom;
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        float size = scale * _magnification / 2;
        Vector2 middle = OnScreen(x, y), along = new Vector2(cos, sin) * width * size, down = new Vector2(-sin, cos) * (bottom - top) * size;
        var reach = new Vector2(Math.Abs(along.X) + Math.Abs(down.X), Math.Abs(along.Y) + Math.Abs(down.Y));
        var (left, right) = isMirrored ? (width, 0f) : (0f, width);
        var tint = Dim(Colour.White.WithAlpha((byte)(Math.Clamp(opacity, 0, 1) * 255)));
        bool isCut = BeginFree(middle - reach, middle + reach);
        Graphics.DrawQuad(
            image.Texture,
            At(middle - along - down, left, top),
            At(middle - along + down, left, bottom),
            At(middle + along + down, right, bottom),
            At(middle + along - down, right, top));
        EndFree(isCut);

        Vertex At(Vector2 corner, float u, float v) => new(corner.X, corner.Y, u, v, tint);
    }

    /// <summary>A round light in the current colour, strongest in its middle.</summary>
    public void FillGlow(float x, float y, float radius)
    {
        var middle = OnScreen(x, y);
        float reach = radius * _zoom * _magnification;
        bool isCut = BeginFree(middle - new Vector2(reach), middle + new Vector2(reach));
        var faded = Colour.WithAlpha(0);
        var half = Colour.WithAlpha((byte)(Colour.A * 2 / 5));
        var last = new Vector2(reach, 0);
        for (int i = 1; i <= GlowParts; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / GlowParts);
            var next = new Vector2(cos, sin) * reach;
            Free(middle, middle + last / 2, middle + next / 2, middle, Colour, half);
            Free(middle + last / 2, middle + last, middle + next, middle + next / 2, half, faded);
            last = next;
        }

        EndFree(isCut);
    }

    /// <summary>A ring or a part of one, from twelve o'clock with the clock.</summary>
    /// <param name="radius">Its outer edge.</param>
    /// <param name="thickness">From there inwards.</param>
    /// <param name="share">1 for the whole ring.</param>
    public void FillRing(float x, float y, float radius, float thickness, float share)
    {
        int parts = (int)MathF.Ceiling(RimParts * Math.Clamp(share, 0, 1));
        if (parts == 0)
            return;
        var middle = OnScreen(x, y);
        float outer = radius * _zoom * _magnification, inner = outer - thickness * _zoom * _magnification, step = share * MathF.Tau / parts;
        bool isCut = BeginFree(middle - new Vector2(outer + 1), middle + new Vector2(outer + 1));
        var faded = Colour.WithAlpha(0);
        var last = -Vector2.UnitY;
        for (int i = 1; i <= parts; i++)
        {
            var next = new Vector2(MathF.Sin(i * step), -MathF.Cos(i * step));
            Free(middle + last * inner, middle + last * outer, middle + next * outer, middle + next * inner, Colour, Colour);
            Free(middle + last * outer, middle + last * (outer + 1), middle + next * (outer + 1), middle + next * outer, Colour, faded);
            Free(middle + last * inner, middle + last * (inner - 1), middle + next * (inner - 1), middle + next * inner, Colour, faded);
            last = next;
        }

        EndFree(isCut);
    }

    /// <summary>A rectangle in the current colour, whose opacity changes from its left edge to its right one.</summary>
    public void FillAcross(float x, float y, float width, float height, float left, float right)
    {
        var (a, b) = (Faded(left), Faded(right));
        FillCorners(x, y, width, height, a, a, b, b);
    }

    /// <summary>A rectangle in the current colour, whose opacity changes from its upper edge to its lower one.</summary>
    public void FillDown(float x, float y, float width, float height, float top, float bottom)
    {
        var (a, b) = (Faded(top), Faded(bottom));
        FillCorners(x, y, width, height, a, b, b, a);
    }

    private Colour Faded(float opacity) => Colour.WithAlpha((byte)(Math.Clamp(opacity, 0, 1) * 255));

    private void FillCorners(float x, float y, float width, float height, Colour upperLeft, Colour lowerLeft, Colour lowerRight, Colour upperRight)
    {
        Vector2 from = OnScreen(x, y), to = OnScreen(x + width, y + height);
        bool isCut = BeginFree(from, to);
        Graphics.DrawQuad(
            Graphics.White,
            new Vertex(from.X, from.Y, 0.5f, 0.5f, Dim(upperLeft)),
            new Vertex(from.X, to.Y, 0.5f, 0.5f, Dim(lowerLeft)),
            new Vertex(to.X, to.Y, 0.5f, 0.5f, Dim(lowerRight)),
            new Vertex(to.X, from.Y, 0.5f, 0.5f, Dim(upperRight)));
        EndFree(isCut);
    }
}
