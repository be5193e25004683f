using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>Covers the canvas while the client waits for the server: a sign-in, a map, a new connection.</summary>
internal sealed class WaitingCurtain(GameClient client)
{
    /// <summary>After so long without an answer the screen below is asked to help itself.</summary>
    public const int Patience = 30_000;

    private const int BoxWidth = 100;
    private const int BoxHeight = 46;

    private long _helpAt;
    private string _text = Texts.PleaseWait;

    public bool IsShown { get; private set; }

    /// <param name="patience">Milliseconds until <see cref="ScreenBase.WaitedTooLong"/>.</param>
    public void Show(int patience = Patience)
    {
        IsShown = true;
        _text = Texts.PleaseWait;
        _helpAt = client.Clock.Now + patience;
    }

    public void Hide() => IsShown = false;

    /// <summary>Tells how many seconds are left until the client tries again.</summary>
    public void SetSecondsLeft(int seconds) => _text = seconds > 0 ? $"{Texts.PleaseWait} {seconds}s" : Texts.PleaseWait;

    public void Update()
    {
        if (!IsShown || client.Clock.Now < _helpAt)
            return;
        _helpAt = client.Clock.Now + Patience;
        client.Canvas.CurrentScreen?.WaitedTooLong();
    }

    public void Paint(DrawContext g)
    {
        if (!IsShown)
            return;
        var canvas = client.Canvas;
        g.Reset();
        PaintBackdrop(g, client.Images.LoadUnscaled("logo/bgloading"));
        if (client.Images.LoadUnscaled("logo/logo") is { } logo)
            PaintLogo(g, logo, canvas.HalfWidth, canvas.HalfHeight - 60);
        canvas.Frames.PaintBubble(g, canvas.HalfWidth - BoxWidth / 2, canvas.HalfHeight + 8, BoxWidth, BoxHeight);
        canvas.Frames.PaintSpinner(g, canvas.HalfWidth, canvas.HalfHeight + 24);
        client.Fonts.SmallWhite.DrawString(g, _text, canvas.HalfWidth + 1, canvas.HalfHeight + 35, TextAlign.Center);
    }

    /// <summary>Covers the canvas with a picture that keeps its shape; what reaches over is cut off evenly.</summary>
    public static void PaintBackdrop(DrawContext g, TextureImage? picture)
    {
        if (picture is null)
        {
            g.SetColor(0x000000);
            g.FillRect(0, 0, g.Width, g.Height);
            return;
        }

        float scale = Math.Max((float)g.Width / picture.Texture.Width, (float)g.Height / picture.Texture.Height);
        int width = (int)Math.Ceiling(picture.Texture.Width * scale), height = (int)Math.Ceiling(picture.Texture.Height * scale);
        g.DrawImageScaled(picture, (g.Width - width) / 2, (g.Height - height) / 2, width, height);
    }

    /// <summary>The game's sign, drawn at a part of its packaged size, whatever the zoom.</summary>
    public static void PaintLogo(DrawContext g, TextureImage logo, int middleX, int middleY, int part = 4)
    {
        int width = logo.Texture.Width / part, height = logo.Texture.Height / part;
        g.DrawImageScaled(logo, middleX - width / 2, middleY - height / 2, width, height);
    }
}
