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

    /// <summary>Width of the box when it has a tip below its spinner.</summary>
    private const int TipWidth = 300;
    private const int TipTime = 5_000, Padding = 10;

    private long _helpAt;
    private string _text = Texts.PleaseWait;
    private List<string> _tipLines = [];
    private long _nextTipAt;
    private int _nextTip;
    private Button? _cancel;

    public bool IsShown { get; private set; }

    bool ILayer.IsOpen => IsShown;

    private GameFont Font => client.Fonts.SmallWhite;

    /// <summary>Below the middle, or as far down as a long tip has room.</summary>
    private Box Place
    {
        get
        {
            var canvas = client.Canvas;
            int width = _tipLines.Count > 0 ? Math.Min(TipWidth, canvas.Width - Padding) : BoxWidth, height = BoxHeight + _tipLines.Count * Font.Height;
            int bottom = _cancel is null ? canvas.Height : CancelPlace.Y;
            return new(canvas.HalfWidth - width / 2, Math.Min(canvas.HalfHeight + 8, bottom - height - 4), width, height);
        }
    }

    /// <summary>It stays where it is, however long the tips are.</summary>
    private Box CancelPlace =>
        new(client.Canvas.HalfWidth - Button.DefaultWidth / 2, client.Canvas.Height - Button.DefaultHeight - 4, Button.DefaultWidth, Button.DefaultHeight);

    /// <param name="patience">Milliseconds until <see cref="ScreenBase.WaitedTooLong"/>.</param>
    /// <param name="hasTips">Tells the player something useful meanwhile.</param>
    /// <param name="onCancel">What happens when the player doesn't want to wait; null where he must.</param>
    public void Show(int patience = Patience, bool hasTips = false, Action? onCancel = null)
    {
        _cancel = onCancel is null ? null : new Button(Texts.Cancel, onCancel);
        if (!hasTips)
            _tipLines = [];
        else if (!IsShown || _tipLines.Count == 0)
            ShowNextTip();
        IsShown = true;
        _text = Texts.PleaseWait;
        _helpAt = client.Clock.Now + patience;
    }

    public void Hide()
    {
        if (IsShown && client == client.App.Shown)
            client.App.Machine.GiveBackMemory();   // nothing moves now, so nobody sees the pause
        IsShown = false;
    }

    /// <summary>Tells how many seconds are left until the client tries again.</summary>
    public void SetSecondsLeft(int seconds) => _text = seconds > 0 ? $"{Texts.PleaseWait} {seconds}s" : Texts.PleaseWait;

    public void Update()
    {
        if (IsShown && _tipLines.Count > 0 && client.Clock.Now >= _nextTipAt)
            ShowNextTip();
        if (!IsShown || client.Clock.Now < _helpAt)
            return;
        _helpAt = client.Clock.Now + Patience;
        client.Canvas.CurrentScreen?.WaitedTooLong();
    }

    /// <summary>What else is pressed meanwhile means nothing that can be seen.</summary>
    public void HandleInput()
    {
        if (_cancel is { } cancel && (cancel.IsClicked(client.Input, CancelPlace) || client.Input.Take(GameKey.Escape)))
            cancel.Press(client);
        client.Input.ClearKeyPress();
    }

    public void Paint(DrawContext g)
    {
        if (!IsShown)
            return;
        var canvas = client.Canvas;
        g.Reset();
        if (canvas.CurrentScreen is not { IsSeenWhileWaiting: true })
            PaintTitle(g, canvas.Frames.Pictures);
        var place = Place;
        canvas.Frames.PaintBubble(g, place);
        canvas.Frames.PaintSpinner(g, canvas.HalfWidth, place.Y + 16);
        Font.DrawString(g, _text, canvas.HalfWidth + 1, place.Y + 27, TextAlign.Center);
        for (int i = 0; i < _tipLines.Count; i++)
            Font.DrawString(g, _tipLines[i], canvas.HalfWidth + 1, place.Y + BoxHeight - 4 + i * Font.Height, TextAlign.Center);
        if (_cancel is { } cancel)
            canvas.Frames.PaintButton(g, CancelPlace, cancel.Caption, cancel.IsHeld);
    }

    private void ShowNextTip()
    {
        _tipLines = Font.SplitToLines(Texts.Tips[_nextTip], Math.Min(TipWidth, client.Canvas.Width - Padding) - 2 * Padding);
        _nextTip = (_nextTip + 1) % Texts.Tips.Length;
        _nextTipAt = client.Clock.Now + TipTime;
    }

    private void PaintTitle(DrawContext g, InterfacePictures pictures)
    {
        Backdrop.Paint(g, pictures.Backdrop);
        if (pictures.Logo is { } logo)
            Backdrop.PaintLogo(g, logo, client.Canvas.HalfWidth, Math.Max(Backdrop.LogoReach, client.Canvas.HalfHeight - 60));
    }
}
