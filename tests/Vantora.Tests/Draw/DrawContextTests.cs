using Vantora.Core;
using Vantora.Draw;
using Vantora.Platform;

namespace Vantora.Tests.Draw;

public sealed class DrawContextTests : IDisposable
{
    private readonly HeadlessMachine _machine = new();
    private readonly TextureImage _image;
    private readonly DrawContext _g;

    public DrawContextTests()
    {
        _g = new DrawContext(_machine.Graphics, new DisplayScale(1024, 600, 1));
        _image = new TextureImage(_machine.Graphics.CreateTexture(new Pixels(30, 10)), 1);
    }

    public void Dispose() => _machine.Dispose();

    /// <summary>
    /// A picture of 30 × 10 lies at (100, 100) under a clip that leaves a part of it. Expected are the place of that part and the
    /// texels at its upper left and lower right corner.
    /// </summary>
    [Theory]
    [InlineData(0, "105,100 130,108", "5,0 30,8")]
    [InlineData(2, "105,100 130,108", "25,0 0,8")]
    [InlineData(1, "105,100 130,108", "5,10 30,2")]
    [InlineData(3, "105,100 130,108", "25,10 0,2")]
    [InlineData(5, "110,90 120,108", "0,10 18,0")]
    [InlineData(6, "110,90 120,108", "30,0 12,10")]
    [InlineData(4, "110,90 120,108", "0,0 18,10")]
    [InlineData(7, "110,90 120,108", "30,10 12,0")]
    [InlineData(9, "105,100 130,108", "5,0 30,8")]
    public void A_clip_cuts_place_and_texels_alike(int transform, string place, string texels)
    {
        _g.SetClip(new Box(105, 0, 500, 108));

        _g.DrawImage(_image, 100, 100, Anchor.TopLeft, (Transform)transform);

        var quad = Assert.Single(_machine.Graphics.Quads);
        Assert.Equal(place, $"{quad.Left},{quad.Top} {quad.Right},{quad.Bottom}");
        Assert.Equal(texels, FormattableString.Invariant($"{quad.A.U:0},{quad.A.V:0} {quad.C.U:0},{quad.C.V:0}"));
    }

    /// <summary>A frame of 10 × 10 begins five texels before the right edge of a picture of 30 × 10.</summary>
    [Theory]
    [InlineData(0, "100,100 105,110", "25,0 30,10")]
    [InlineData(2, "105,100 110,110", "30,0 25,10")]
    [InlineData(5, "100,100 110,105", "25,10 30,0")]
    [InlineData(6, "100,105 110,110", "30,0 25,10")]
    public void A_frame_that_reaches_past_its_picture_is_cut(int transform, string place, string texels)
    {
        _g.DrawRegion(_image, 25, 0, 10, 10, (Transform)transform, 100, 100, Anchor.TopLeft);

        var quad = Assert.Single(_machine.Graphics.Quads);
        Assert.Equal(place, $"{quad.Left},{quad.Top} {quad.Right},{quad.Bottom}");
        Assert.Equal(texels, FormattableString.Invariant($"{quad.A.U:0},{quad.A.V:0} {quad.C.U:0},{quad.C.V:0}"));

        _g.DrawRegion(_image, 0, 10, 10, 10, (Transform)transform, 100, 100, Anchor.TopLeft);
        Assert.Single(_machine.Graphics.Quads);
    }

    [Fact]
    public void A_clip_stays_on_the_screen_when_the_translation_changes()
    {
        _g.Translate(10, 0);
        _g.SetClip(new Box(0, 0, 50, 50));
        _g.ResetTranslate();

        _g.FillRect(0, 0, 100, 10);

        Assert.Equal((10, 60), (_machine.Graphics.Quads[0].Left, _machine.Graphics.Quads[0].Right));
    }

    [Fact]
    public void A_magnified_part_shows_nothing_of_its_neighbours()
    {
        _g.PushScale(1.25f, 0, 0);
        _g.DrawRegion(_image, 10, 0, 10, 10, Transform.None, 0, 0, Anchor.TopLeft);

        var quad = Assert.Single(_machine.Graphics.Quads);
        Assert.Equal((10.5f, 19.5f), (quad.A.U, quad.C.U));
    }

    [Fact]
    public void What_is_made_smaller_still_ends_at_the_clip()
    {
        _g.SetClip(new Box(10, 10, 20, 20));
        _g.PushScale(0.5f, 20, 30);
        _g.FillRect(0, 0, 100, 100);
        _g.PopScale();
        _g.FillRect(0, 0, 100, 100);

        Assert.Equal([(10, 15, 30, 30), (10, 10, 30, 30)], _machine.Graphics.Quads.Select(quad => ((int)quad.Left, (int)quad.Top, (int)quad.Right, (int)quad.Bottom)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_rounded_box_covers_its_rectangle_without_overlap(int border)
    {
        _g.SetColor(0, 0.5f);
        _g.DrawRoundRect(new Box(10, 10, 40, 30), border, 8);

        float area = _machine.Graphics.Quads.Sum(quad => quad.Width * quad.Height);
        Assert.Equal(border == 0 ? 40 * 30 : 4 * 64 + 2 * 24 * 3 + 2 * 14 * 3, area);
        Assert.Equal((10, 10, 50, 40), (_machine.Graphics.Quads.Min(q => q.Left), _machine.Graphics.Quads.Min(q => q.Top), _machine.Graphics.Quads.Max(q => q.Right), _machine.Graphics.Quads.Max(q => q.Bottom)));
    }
}
