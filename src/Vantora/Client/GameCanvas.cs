using Vantora.Core;
using Vantora.Draw;
using Vantora.Platform;
using Vantora.Ui;
using Vantora.World.Speech;

namespace Vantora.Client;

/// <summary>
/// The surface of one client: its current screen and the layers above it. It lets whatever is on top act on the player's input,
/// ticks the rest and paints everything in its order. Each part is guarded by itself, so that a broken one never takes the
/// others with it.
/// </summary>
internal sealed class GameCanvas
{
    private const int LastTick = 10000;

    private readonly GameClient _client;
    private readonly InputRouter _router;

    /// <summary>From the top down: input goes to the first one that is open, and to nothing below it.</summary>
    private readonly ILayer[] _inputOrder;

    /// <summary>From the bottom up, over the screen.</summary>
    private readonly Action<DrawContext>[] _paintOrder;

    public GameCanvas(GameClient client)
    {
        _client = client;
        _router = new InputRouter(client);
        Frames = new FramePainter(client);
        Dialogs = new Dialogs(client);
        Menu = new Menu(client);
        Talk = new Talk(client, Menu);
        ChatLine = new ChatLine(client);
        Notice = new CentreNotice(client);
        NoticeTicker = new NoticeTicker(client);
        SpeechTicker = new SpeechTicker(client);
        TimedNotice = new TimedNotice(client);
        Waiting = new WaitingCurtain(client);
        ServerTicker = new ServerTicker(client);
        _inputOrder = [Talk, Dialogs, ChatLine, Menu, client.Panels];
        _paintOrder =
        [
            g => PaintOpen(g, client.Panels),
            Notice.Paint,
            g => PaintOpen(g, Dialogs.IsOpen ? Dialogs : Menu),
            g => PaintOpen(g, ChatLine),
            InWorld(NoticeTicker.Paint),
            InWorld(SpeechTicker.Paint),
            InWorld(TimedNotice.Paint),
            Talk.Paint,
            Waiting.Paint,
            InWorld(g => client.World.PaintOnScreen(g)),
            InWorld(ServerTicker.Paint),
        ];
    }

    public int Width => _client.App.Scale.Width;
    public int Height => _client.App.Scale.Height;
    public int HalfWidth => Width / 2;
    public int HalfHeight => Height / 2;

    /// <summary>Ticks since the last wrap at 10,000.</summary>
    public int TickCount { get; private set; }

    /// <summary>The clock at the last fifth tick: for the many objects that needn't know it more exactly.</summary>
    public long CachedTime { get; private set; }

    public ScreenBase? CurrentScreen { get; private set; }

    public FramePainter Frames { get; }
    public Dialogs Dialogs { get; }
    public Menu Menu { get; }

    /// <summary>What the people of the world say to the player.</summary>
    public Talk Talk { get; }
    public ChatLine ChatLine { get; }
    public CentreNotice Notice { get; }

    /// <summary>What the game tells the player.</summary>
    public NoticeTicker NoticeTicker { get; }

    /// <summary>What others say to everybody.</summary>
    public SpeechTicker SpeechTicker { get; }

    /// <summary>An offer that lapses.</summary>
    public TimedNotice TimedNotice { get; }

    /// <summary>Covers everything while the client waits for the server.</summary>
    public WaitingCurtain Waiting { get; }
    public ServerTicker ServerTicker { get; }

    /// <summary>A new map is being read: the screen below it stands still.</summary>
    public bool IsLoadingMap { get; set; }

    /// <summary>Something with commands of its own lies over the screen.</summary>
    public bool HasWidgetOnTop => Talk.IsOpen || Dialogs.IsOpen || Menu.IsOpen || ChatLine.IsOpen || _client.Panels.IsOpen;

    /// <summary>Keys and characters go to this field while the player writes in it.</summary>
    public ITextTarget? TextTarget { get; set; }

    /// <summary>For <see cref="ScreenBase.Show"/>, which everybody else calls.</summary>
    internal void SetScreen(ScreenBase screen)
    {
        CurrentScreen?.Hide();
        CurrentScreen = screen;
        TextTarget = null;
    }

    /// <summary>The player sees the other client: what was held is let go, and what flashed and flew is over.</summary>
    public void Hide()
    {
        _client.World.ClearEffects();
        _client.Input.ClearPointer();
        _client.Input.ClearKeyPress();
        _client.Input.ClearKeyHold();
    }

    /// <inheritdoc cref="InputRouter.Take"/>
    public void TakeInput(Queue<InputEvent> input) => _router.Take(input);

    public void Update()
    {
        if (TickCount % 5 == 0)
            CachedTime = _client.Clock.Now;
        TickCount = TickCount >= LastTick ? 0 : TickCount + 1;
        Log.Guard("Messages", _client.Messages, static m => m.Update());
        Log.Guard("Signing in", _client.SignIn, static s => s.Update());
        Log.Guard("Keeping small pictures", _client.SmallImages, static i => i.Update());
        Log.Guard("Keeping named pictures", _client.NamedImages, static i => i.Update());
        var top = TopLayer();
        if (top is not null)
        {
            Log.Guard("Updating a layer", top, static l => l.Update());
            Log.Guard("Handling a layer's keys", top, static l => l.UpdateKey());
        }

        if (CurrentScreen is { } screen && !IsLoadingMap)
            Log.Guard("Updating a screen", screen, static s => s.Update());
        if (CurrentScreen is { } shown && top is null && !Waiting.IsShown)
            Log.Guard("Handling a screen's keys", (canvas: this, shown), static s => s.canvas.HandleScreenKeys(s.shown));
        Log.Guard("Updating a notice", this, static c => c.UpdateNotices());
        _client.Input.WheelDelta = 0;
    }

    public void Paint(DrawContext g)
    {
        if (CurrentScreen is { } screen)
            Log.Guard("Painting a screen", (screen, g), static p => p.screen.Paint(p.g));
        foreach (var paint in _paintOrder)
            Log.Guard("Painting a layer", (paint, g), static p => p.paint(p.g));
    }

    /// <summary>Closes whatever lies over the screen, as when the player is sent back to sign in.</summary>
    public void CloseLayers()
    {
        _client.Panels.Forget();
        Menu.Cancel();
        Talk.Clear();
        ChatLine.Close();
        Dialogs.Close();
        Notice.Hide();
        Waiting.Hide();
        ServerTicker.Clear();
        NoticeTicker.Bubble.Clear();
        SpeechTicker.Clear();
        TimedNotice.Close();
        IsLoadingMap = false;
    }

    private Log Log => _client.Log;

    private ILayer? TopLayer()
    {
        foreach (var layer in _inputOrder)
        {
            if (layer.IsOpen)
                return layer;
        }

        return null;
    }

    private void UpdateNotices()
    {
        Notice.Update();
        Waiting.Update();
        if (CurrentScreen != _client.WorldScreen)
            return;
        Talk.UpdateQuestion();
        NoticeTicker.Update();
        SpeechTicker.Update();
        TimedNotice.Update();
        ServerTicker.Update();
    }

    /// <summary>The notices of the world lie over its screen and take their own clicks.</summary>
    private void HandleScreenKeys(ScreenBase screen)
    {
        if (screen == _client.WorldScreen)
        {
            if (NoticeTicker.UpdatePointer())
                return;
            TimedNotice.UpdateKey();
        }

        screen.UpdateKey();
    }

    /// <summary>Paints something only while the player is in the world.</summary>
    private Action<DrawContext> InWorld(Action<DrawContext> paint) => g =>
    {
        if (CurrentScreen == _client.WorldScreen)
            paint(g);
    };

    private static void PaintOpen(DrawContext g, ILayer layer)
    {
        if (layer.IsOpen)
            layer.Paint(g);
    }
}
