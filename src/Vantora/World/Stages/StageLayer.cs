using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.World.Stages;

/// <summary>The stages beside the main road. One at a time is open, and whatever ends it, it ends here.</summary>
internal sealed class StageLayer(GameClient client) : ILayer
{
    private const int NoticeWidth = 200, AboveButtons = 52;

    /// <summary>Here the player doesn't see it a second time, so it stays so many ticks longer than in its usual place.</summary>
    private const int NoticeStays = 150;

    private Stage? _current;
    private string? _notice;
    private int _noticeTicks;
    private List<string> _noticeLines = [];

    public ShipTravel Ship { get; } = new(client);
    public LuckyDraw LuckyDraw { get; } = new(client);
    public CardCollection Cards { get; } = new(client);
    public CaveVisit Cave { get; } = new(client);
    public ForgeShow Forge { get; } = new(client);

    public bool IsOpen => _current is not null;
    public bool IsOfWorld => true;

    public bool IsShowing(Stage stage) => _current == stage;

    public void Show(Stage stage)
    {
        if (_current == stage)
            return;
        Close();
        client.Panels.CloseNow();
        _current = stage;
        client.Input.ClearKeyPress();
        client.Input.ClearKeyHold();
    }

    public void Close()
    {
        var ended = _current;
        _current = null;
        ended?.End();
    }

    /// <summary>Whoever falls has other things to choose.</summary>
    public void Update()
    {
        if (client.MyChar.IsDead)
            Close();
        _current?.Update();
        string? notice = client.Canvas.NoticeTicker.Bubble.Current?.Text;
        if (notice == _notice || (notice is null && ++_noticeTicks < NoticeStays))
            return;
        (_notice, _noticeTicks) = (notice, 0);
        _noticeLines = notice is null ? [] : client.Fonts.SmallWhite.SplitToLines(notice, NoticeWidth - 16);
    }

    public void HandleInput() => _current?.HandleInput();

    public void Paint(DrawContext g)
    {
        g.Reset();
        _current?.Paint(g);
        g.Reset();
        PaintNotice(g);
    }

    /// <summary>What the game tells meanwhile; the usual place belongs to the stage.</summary>
    private void PaintNotice(DrawContext g)
    {
        if (_current is null || _noticeLines.Count == 0)
            return;
        var font = client.Fonts.SmallWhite;
        int height = _noticeLines.Count * font.Height + 10;
        var place = new Box((g.Width - NoticeWidth) / 2, g.Height - AboveButtons - height, NoticeWidth, height);
        client.Canvas.Frames.PaintBubble(g, place);
        for (int i = 0; i < _noticeLines.Count; i++)
            font.DrawString(g, _noticeLines[i], place.MiddleX + 1, place.Y + 5 + i * font.Height, TextAlign.Center);
    }
}
