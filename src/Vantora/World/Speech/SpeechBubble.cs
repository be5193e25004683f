using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;
using Vantora.World.Characters.Looks;

namespace Vantora.World.Speech;

/// <summary>Lines of speech that wait for their turn, and the box that shows the first of them.</summary>
internal sealed class SpeechBubble(GameClient client)
{
    private const int MostLines = 11;
    private const int ShortestTicks = 70;
    private const int SilentTicks = 10_000_000;
    private const int TimedTicks = 300;
    private const int TimedSteps = 80;
    private const int StepTime = 99;
    private const int RowHeight = 12;
    private const int TextWidth = 100;
    private const int ChatTextWidth = 120;
    private const int ChatWidth = 168;
    private const int NameX = 38, SignWidth = 13;

    /// <summary>The panel's messages show the rest.</summary>
    private const int MostChatRows = 5;

    private readonly List<BubbleLine> _queue = [];
    private MarkedRow[] _rows = [];
    private string _name = "";
    private BubbleStyle _lastStyle;
    private int _ticks;

    public IReadOnlyList<BubbleLine> Queue => _queue;

    private GameFont HintFont => field ??= client.Fonts.Sentences(7, 0xCDB587);

    public BubbleLine? Current => _queue.Count > 0 ? _queue[0] : null;

    public int Width => Current?.Speaker is null ? TextWidth + 2 : ChatWidth;
    public int Height => Current?.Speaker is null ? RowHeight * _rows.Length + 14 : RowHeight * Math.Max(2, _rows.Length) + 30;

    /// <summary>Adds a line; the oldest gives way when too many wait.</summary>
    public void AddLine(string text, BubbleStyle style = BubbleStyle.Ordinary, Char? speaker = null, bool isYellowName = false)
    {
        _lastStyle = style;
        if (_queue.Count >= MostLines)
            Remove(0);
        int ticks = style switch
        {
            BubbleStyle.Ordinary => Math.Max(ShortestTicks, text.Length),
            BubbleStyle.Silent => SilentTicks,
            BubbleStyle.Timed => TimedTicks,
            _ => ShortestTicks,
        };
        int steps = style == BubbleStyle.Timed ? TimedSteps : 0;
        _queue.Add(new BubbleLine(text, ticks, speaker, isYellowName) { CountdownLeft = steps, CountdownTotal = steps, LastStep = client.Clock.Now });
        if (_queue.Count == 1)
            Begin();
    }

    public void Clear()
    {
        _queue.Clear();
        _rows = [];
    }

    /// <summary>Once a tick: shows the next line when the time of this one is over.</summary>
    public void Update()
    {
        if (Current is not { } line)
            return;
        if (line.CountdownTotal > 0)
        {
            if (client.Clock.Now - line.LastStep <= StepTime)
                return;
            line.LastStep = client.Clock.Now;
            if (--line.CountdownLeft <= 0)
                Remove(0);
        }
        else if (++_ticks >= line.DisplayTicks)
        {
            Remove(0);
        }
    }

    /// <summary>Draws the current line above a point.</summary>
    /// <param name="side">1 when the speaker looks to the right: the tail then stands on the left.</param>
    public void Paint(DrawContext g, int x, int y, int side)
    {
        if (Current is not { } line || _lastStyle == BubbleStyle.Silent)
            return;
        if (line.Speaker is { } speaker)
            PaintChat(g, line, speaker, x - Width / 2, y - Height);
        else
            PaintPlain(g, x, y, side);
    }

    private void PaintPlain(DrawContext g, int x, int y, int side)
    {
        int top = y - Height - 9;
        client.Canvas.Frames.PaintBubble(g, new Box(x - Width / 2, top, Width, Height));
        bool isLeft = side == 1;
        g.DrawImage(client.World.Pictures.BubbleTail, x + (isLeft ? -18 : 17), top + Height - 2, Anchor.TopCenter, isLeft ? Transform.None : Transform.Mirror);
        for (int i = 0; i < _rows.Length; i++)
            _rows[i].FontIn(client.Fonts).DrawString(g, _rows[i].Text, x + 1, top + 7 + RowHeight * i, TextAlign.Center);
    }

    private void PaintChat(DrawContext g, BubbleLine line, Char speaker, int x, int y)
    {
        client.Canvas.Frames.PaintLacquerFrame(g, new Box(x, y, Width, Height));
        int barWidth = Width - 16;
        g.SetColor(0x4A1420);
        g.FillRect(x + 8, y + Height - 7, barWidth, 2);
        if (line.CountdownTotal > 0)
        {
            g.SetColor(0x6FC4F2);
            g.FillRect(x + 8, y + Height - 7, barWidth * Math.Max(0, line.CountdownLeft) / line.CountdownTotal, 2);
        }

        if (client.Profile.BubbleShowsHead)
            speaker.Look.PaintHeadIcon(g, x + 10, y + Height - 14);
        else
            speaker.Look.Paint(g, x + 20, y + Height - 9, 1, Pose.Standing, withBag: false);
        int left = x + NameX;
        if (speaker.Adornments.HasRedSign || speaker.Adornments.HasBlueSign)
        {
            client.Canvas.Frames.PaintNameSign(g, speaker.Adornments.HasRedSign, left, y + 5);
            left += SignWidth;
        }

        (line.IsYellowName ? client.Fonts.PlainYellow : client.Fonts.SmallGreen).DrawString(g, _name, left, y + 5, TextAlign.Left);
        if (!client.App.IsTouch && _rows.Length == 1)
            HintFont.DrawString(g, "Nhấn Y để chat", x + Width - 9, y + Height - 19, TextAlign.Right);
        for (int i = 0; i < _rows.Length; i++)
            client.Fonts.PlainPale.DrawString(g, _rows[i].Text, x + 39, y + 18 + RowHeight * i, TextAlign.Left);
    }

    private void Remove(int index)
    {
        _queue.RemoveAt(index);
        if (index == 0)
            Begin();
    }

    private void Begin()
    {
        _ticks = 0;
        if (Current is not { } line)
        {
            _rows = [];
            return;
        }

        if (line.Speaker is null)
        {
            _rows = MarkedRow.ParseAll(client.Fonts.RaisedBlack.SplitToLines(line.Text, TextWidth - 10));
            return;
        }

        string text = MarkedRow.Parse(line.Text, MarkedRow.NoColour).Text;
        _rows = [.. client.Fonts.PlainPale.FitLines(text, ChatTextWidth, MostChatRows).Select(row => new MarkedRow(RowKind.Text, row, MarkedRow.NoColour))];
        _name = client.Fonts.PlainYellow.Fit(line.Speaker.Name, ChatWidth - NameX - SignWidth - 8);
    }
}
