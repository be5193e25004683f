using System.Numerics;
using Vantora.Core;
using Vantora.Platform;

namespace Vantora.Draw;

/// <summary>
/// Rounded boxes, lines and pies. Their edges are smooth because they fade out over one pixel; everything comes from the same
/// few textures, so shapes and pictures share a batch.
/// </summary>
internal sealed partial class DrawContext
{
    /// <summary>Enough for the rim of a full circle to look round at every size in use.</summary>
    private const int RimParts = 64;

    private readonly Dictionary<(int Radius, int Border), ITexture> _corners = [];

    public void FillRoundRect(in Box place, int radius) => RoundRect(place, radius, border: 0);

    /// <param name="border">Thickness of the outline in pixels; 0 fills the rectangle.</param>
    public void DrawRoundRect(in Box place, int border, int radius) => RoundRect(place, radius, border);

    /// <param name="thickness">In pixels; it lies to the right of the line's direction.</param>
    public void DrawLine(int x1, int y1, int x2, int y2, int thickness)
    {
        Vector2 from = OnScreen(x1, y1), to = OnScreen(x2, y2);
        if (from == to)
            return;
        var along = Vector2.Normalize(to - from);
        var across = new Vector2(-along.Y, along.X);
        bool isCut = BeginFree(Vector2.Min(from, to) - new Vector2(thickness + 1), Vector2.Max(from, to) + new Vector2(thickness + 1));
        Vector2 inner = across * 0.5f, outer = across * (thickness - 0.5f);
        var faded = Colour.WithAlpha(0);
        Free(from - inner, from + inner, to + inner, to - inner, faded, Colour);
        if (thickness > 1)
            Free(from + inner, from + outer, to + outer, to + inner, Colour, Colour);
        Free(from + outer, from + outer + across, to + outer + across, to + outer, Colour, faded);
        EndFree(isCut);
    }

    /// <summary>A sector of a disc as wide as the rectangle, from twelve o'clock against the clock.</summary>
    /// <param name="percent">100 for the whole disc.</param>
    public void FillPie(int x, int y, int width, int height, float percent)
    {
        int share = Math.Clamp((int)percent, 0, 100);
        if (width <= 0 || height <= 0 || share == 0)
            return;
        var middle = OnScreen(x + width / 2f, y + height / 2f);
        float radius = width * _zoom * _magnification / 2;
        bool isCut = BeginFree(middle - new Vector2(radius + 1), middle + new Vector2(radius + 1));
        int parts = Math.Max(1, RimParts * share / 100);
        float step = share / 100f * MathF.Tau / parts;
        var faded = Colour.WithAlpha(0);
        var direction = -Vector2.UnitY;
        for (int i = 1; i <= parts; i++)
        {
            var next = new Vector2(-MathF.Sin(i * step), -MathF.Cos(i * step));
            Vector2 a = middle + direction * (radius - 0.5f), b = middle + next * (radius - 0.5f);
            Free(middle, middle, b, a, Colour, Colour);
            Free(a, middle + direction * (radius + 0.5f), middle + next * (radius + 0.5f), b, Colour, faded);
            direction = next;
        }

        if (share < 100)
        {
            FadedEdge(middle, middle - Vector2.UnitY * radius, Vector2.UnitX);
            FadedEdge(middle, middle + direction * radius, new Vector2(direction.Y, -direction.X));
        }

        EndFree(isCut);

        void FadedEdge(Vector2 from, Vector2 to, Vector2 outwards) => Free(from, from + outwards, to + outwards, to, Colour, faded);
    }

    /// <summary>Four equal corners and three plain rectangles.</summary>
    private void RoundRect(in Box place, int radius, int border)
    {
        if (place.Width <= 0 || place.Height <= 0)
            return;
        var box = InPixels(place);
        int r = Math.Min(radius * _zoom, (int)Math.Min(box.Width, box.Height) / 2);
        int thick = border == 0 ? r : border;
        if (r > 0)
        {
            var corner = CornerOf(r, border);
            var all = Area.At(0, 0, r, r);
            DrawCut(corner, all, Area.At(box.Left, box.Top, r, r), Transform.None, Colour);
            DrawCut(corner, all, Area.At(box.Right - r, box.Top, r, r), Transform.Mirror, Colour);
            DrawCut(corner, all, Area.At(box.Left, box.Bottom - r, r, r), Transform.MirrorRot180, Colour);
            DrawCut(corner, all, Area.At(box.Right - r, box.Bottom - r, r, r), Transform.Rot180, Colour);
        }

        Plain(new Area(box.Left + r, box.Top, box.Right - r, box.Top + thick));
        Plain(new Area(box.Left + r, box.Bottom - thick, box.Right - r, box.Bottom));
        if (border == 0)
        {
            Plain(new Area(box.Left, box.Top + r, box.Right, box.Bottom - r));
            return;
        }

        Plain(new Area(box.Left, box.Top + r, box.Left + thick, box.Bottom - r));
        Plain(new Area(box.Right - thick, box.Top + r, box.Right, box.Bottom - r));

        void Plain(in Area area)
        {
            if (!area.IsEmpty)
                DrawCut(Graphics.White, Area.At(0, 0, 1, 1), area, Transform.None, Colour);
        }
    }

    /// <summary>The upper left quarter of a white disc, or of a ring.</summary>
    private ITexture CornerOf(int radius, int border)
    {
        if (_corners.TryGetValue((radius, border), out var texture))
            return texture;
        var pixels = new Pixels(radius, radius);
        for (int y = 0; y < radius; y++)
        {
            for (int x = 0; x < radius; x++)
            {
                float fromRim = radius - MathF.Sqrt((radius - x - 0.5f) * (radius - x - 0.5f) + (radius - y - 0.5f) * (radius - y - 0.5f));
                float cover = Math.Clamp(fromRim + 0.5f, 0, 1);
                if (border > 0)
                    cover = Math.Min(cover, Math.Clamp(border - fromRim + 0.5f, 0, 1));
                int at = (y * radius + x) * 4;
                pixels.Data.AsSpan(at, 3).Fill(255);
                pixels.Data[at + 3] = (byte)(cover * 255 + 0.5f);
            }
        }

        return _corners[(radius, border)] = Graphics.CreateTexture(pixels);
    }

    private Vector2 OnScreen(float x, float y) => Magnify(_originX + x * _zoom, _originY + y * _zoom);

    /// <summary>Slanted shapes can't be cut by arithmetic; the few that cross the clip are cut by the graphics card.</summary>
    private bool BeginFree(Vector2 upperLeft, Vector2 lowerRight)
    {
        var clip = MagnifiedClip;
        if (upperLeft.X >= clip.Left && upperLeft.Y >= clip.Top && lowerRight.X <= clip.Right && lowerRight.Y <= clip.Bottom)
            return false;
        var visible = clip.Intersect(new Area(0, 0, Graphics.Width, Graphics.Height));
        Graphics.BeginScissor((int)visible.Left, (int)visible.Top, Math.Max(0, (int)visible.Width), Math.Max(0, (int)visible.Height));
        return true;
    }

    private void EndFree(bool isCut)
    {
        if (isCut)
            Graphics.EndScissor();
    }

    /// <summary>A quad whose first and last corner have one colour and whose middle two have another.</summary>
    private void Free(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Colour near, Colour far) => Graphics.DrawQuad(
        Graphics.White,
        new Vertex(a.X, a.Y, 0.5f, 0.5f, Dim(near)),
        new Vertex(b.X, b.Y, 0.5f, 0.5f, Dim(far)),
        new Vertex(c.X, c.Y, 0.5f, 0.5f, Dim(far)),
        new Vertex(d.X, d.Y, 0.5f, 0.5f, Dim(near)));
}
