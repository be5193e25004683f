using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>The picture behind everything while no map is shown, and the game's sign on it.</summary>
internal static class Backdrop
{
    /// <summary>From the sign's middle to what stands above or below it.</summary>
    public const int LogoReach = 36;

    /// <summary>Covers the canvas with a picture that keeps its shape; what reaches over is cut off evenly.</summary>
    public static void Paint(DrawContext g, TextureImage? picture)
    {
        if (picture is null)
        {
            g.SetColor(0x000000);
            g.FillRect(0, 0, g.Width, g.Height);
            return;
        }

        float scale = Math.Max((float)g.Width / picture.Texture.Width, (float)g.Height / picture.Texture.Height);
        int width = (int)Math.Ceiling(picture.Texture.Width * scale), height = (int)Math.Ceiling(picture.Texture.Height * scale);
        g.DrawImageScaled(picture, new Box((g.Width - width) / 2, (g.Height - height) / 2, width, height));
    }

    /// <summary>The game's sign, drawn at a part of its packaged size, whatever the zoom.</summary>
    public static void PaintLogo(DrawContext g, TextureImage logo, int middleX, int middleY, int part = 4)
    {
        int width = logo.Texture.Width / part, height = logo.Texture.Height / part;
        g.DrawImageScaled(logo, Box.Around(middleX, middleY, width, height));
    }
}
