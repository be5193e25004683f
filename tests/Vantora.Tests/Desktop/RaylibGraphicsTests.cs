using Raylib_cs;
using Vantora.Desktop;
using Vantora.Platform;

namespace Vantora.Tests.Desktop;

public sealed class RaylibGraphicsTests(TestWindow window) : IClassFixture<TestWindow>
{
    private static readonly Colour Red = new(255, 0, 0), Green = new(0, 255, 0), Blue = new(0, 0, 255);
    private static readonly Colour Clear = new(0, 0, 0, 0);

    [WindowFact]
    public void A_magnified_picture_shows_nothing_of_its_neighbours() => window.Run(graphics =>
    {
        graphics.CreateTexture(Filled(4, 4, Green));
        var red = graphics.CreateTexture(Filled(4, 4, Red));
        graphics.CreateTexture(Filled(4, 4, Blue));
        var drawn = Paint(graphics, 10, 10, () => Draw(graphics, red, 0, 0, 10, 10, Colour.White));
        Assert.All(drawn, colour => Assert.Equal(Red, colour));
    });

    [WindowFact]
    public void Stretched_pictures_are_blended_and_all_others_stay_as_they_are() => window.Run(graphics =>
    {
        var picture = graphics.CreateTexture(new Pixels(2, 1, [255, 0, 0, 255, 0, 0, 255, 255]));
        var drawn = Paint(graphics, 12, 1, () =>
        {
            Draw(graphics, picture, 0, 0, 2, 1, Colour.White);
            Draw(graphics, picture, 2, 0, 8, 1, Colour.White);
            Draw(graphics, picture, 10, 0, 2, 1, Colour.White);
        });
        Assert.Equal([Red, Blue, Red, Blue], drawn[..2].Concat(drawn[^2..]));
        Assert.All(drawn[5..7], colour => Assert.True(colour.R > 50 && colour.B > 50));
    });

    [WindowFact]
    public void Pictures_stay_upright_and_keep_their_alpha() => window.Run(graphics =>
    {
        var source = new Pixels(2, 2, [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 128]);
        var picture = graphics.CreateTexture(source);
        Assert.Equal(source.Data, graphics.ReadPixels(picture).Data);
        var drawn = Paint(graphics, 2, 2, () => Draw(graphics, picture, 0, 0, 2, 2, Colour.White));
        Assert.Equal([Red, Green, Blue, new Colour(255, 255, 255, 128)], drawn);
    });

    [WindowFact]
    public void A_picture_freed_after_it_was_drawn_still_appears() => window.Run(graphics =>
    {
        var small = graphics.CreateTexture(Filled(4, 4, Red));
        var large = graphics.CreateTexture(Filled(600, 4, Blue));
        var drawn = Paint(graphics, 8, 4, () =>
        {
            Draw(graphics, small, 0, 0, 4, 4, Colour.White);
            Draw(graphics, large, 4, 0, 4, 4, Colour.White);
            small.Dispose();
            large.Dispose();
            graphics.CreateTexture(Filled(4, 4, Green));
        });
        Assert.Equal([Red, Red, Red, Red, Blue, Blue, Blue, Blue], drawn.Take(8));
    });

    [WindowFact]
    public void Tints_blend_by_their_alpha_and_a_scissor_cuts() => window.Run(graphics =>
    {
        // A scissor counts from the window's lower edge, so the picture is as high as the window.
        var drawn = Paint(graphics, 3, graphics.Height, () =>
        {
            Draw(graphics, graphics.White, 0, 0, 3, 2, Red);
            graphics.BeginScissor(1, 1, 1, 2);
            Draw(graphics, graphics.White, 0, 0, 3, 3, new Colour(0, 0, 255, 128));
            graphics.EndScissor();
        });
        Colour mixed = new(127, 0, 128);
        Assert.Equal([Red, Red, Red, Red, mixed, Red, Clear, new Colour(0, 0, 255, 128), Clear], drawn.Take(9));
    });

    /// <summary>Draws one frame, as large as the window, and says what colours its upper left corner has, row by row.</summary>
    private static Colour[] Paint(RaylibGraphics graphics, int width, int height, Action paint)
    {
        var target = Raylib.LoadRenderTexture(graphics.Width, graphics.Height);
        graphics.BeginFrame();
        Raylib.BeginTextureMode(target);
        Raylib.ClearBackground(new Color(0, 0, 0, 0));
        paint();
        Raylib.EndTextureMode();
        graphics.EndFrame();
        var image = Raylib.LoadImageFromTexture(target.Texture);
        byte[] pixels = [.. Enumerable.Range(0, width * height)
            .Select(i => Raylib.GetImageColor(image, i % width, graphics.Height - 1 - i / width))   // the card's rows go upwards
            .SelectMany(pixel => (byte[])[pixel.R, pixel.G, pixel.B, pixel.A])];
        Raylib.UnloadImage(image);
        Raylib.UnloadRenderTexture(target);
        Premultiplied.Undo(pixels);
        return [.. pixels.Chunk(4).Select(pixel => new Colour(pixel[0], pixel[1], pixel[2], pixel[3]))];
    }

    private static void Draw(RaylibGraphics graphics, ITexture texture, float x, float y, float width, float height, Colour tint) => graphics.DrawQuad(
        texture,
        new Vertex(x, y, 0, 0, tint),
        new Vertex(x, y + height, 0, texture.Height, tint),
        new Vertex(x + width, y + height, texture.Width, texture.Height, tint),
        new Vertex(x + width, y, texture.Width, 0, tint));

    private static Pixels Filled(int width, int height, Colour colour)
    {
        var pixels = new Pixels(width, height);
        for (int i = 0; i < pixels.Data.Length; i += 4)
            (pixels.Data[i], pixels.Data[i + 1], pixels.Data[i + 2], pixels.Data[i + 3]) = (colour.R, colour.G, colour.B, colour.A);
        return pixels;
    }
}
