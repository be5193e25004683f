using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>Lies over the canvas while the client waits for the server: a sign-in, a map, a new connection.</summary>
internal sealed class WaitingCurtain(GameClient client) : ILayer
{
    /// <summary>After so long without an answer the screen below is asked to help itself.</summary>
    public const int Patience = 30_000;

    private const int BoxWidth = 100;
    private const int BoxHeight = 46;

    private long _helpAt;
    private string _text = Texts.PleaseWait;

    public bool IsShown { get; private set; }

    bool ILayer.IsOpen => IsShown;

    /// <param name="patience">Milliseconds until <see cref="ScreenBase.WaitedTooLong"/>.</param>
    public void Show(int patience = Patience)
    {
        IsShown = true;
        _text = Texts.PleaseWait;
        _helpAt = client.Clock.Now + patience;
    }

    public void Hide()
    {
        if (IsShown && client == client.App.Shown)
            client.App.Machine.GiveBackMemory();   // the last moment in which nobody minds
        IsShown = false;
    }

    /// <summary>Tells how many seconds are left until the client tries again.</summary>
    public void SetSecondsLeft(int seconds) => _text = seconds > 0 ? $"{Texts.PleaseWait} {seconds}s" : Texts.PleaseWait;

    public void Update()
    {
        if (!IsShown || client.Clock.Now < _helpAt)
            return;
        _helpAt = client.Clock.Now + Patience;
        client.Canvas.CurrentScreen?.WaitedTooLong();
    }

    /// <summary>What is pressed meanwhile means nothing that can be seen.</summary>
    public void HandleInput() => client.Input.ClearKeyPress();

    public void Paint(DrawContext g)
    {
        if (!IsShown)
            return;
        var canvas = client.Canvas;
        g.Reset();
        if (canvas.CurrentScreen is not { IsSeenWhileWaiting: true })
            PaintTitle(g, canvas.Frames.Pictures);
        canvas.Frames.PaintBubble(g, new Box(canvas.HalfWidth - BoxWidth / 2, canvas.HalfHeight + 8, BoxWidth, BoxHeight));
        canvas.Frames.PaintSpinner(g, canvas.HalfWidth, canvas.HalfHeight + 24);
        client.Fonts.SmallWhite.DrawString(g, _text, canvas.HalfWidth + 1, canvas.HalfHeight + 35, TextAlign.Center);
    }

    private void PaintTitle(DrawContext g, InterfacePictures pictures)
    {
        Backdrop.Paint(g, pictures.Backdrop);
        if (pictures.Logo is { } logo)
            Backdrop.PaintLogo(g, logo, client.Canvas.HalfWidth, client.Canvas.HalfHeight - 60);
    }
}
