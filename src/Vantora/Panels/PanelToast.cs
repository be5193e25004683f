using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Panels;

/// <summary>A short text over the panel that goes by itself, the later the longer it is.</summary>
internal sealed class PanelToast(GameClient client)
{
    private const int Width = 160, Top = 18, MsPerLine = 500, LeastMs = 1400;

    /// <summary>So long after a request what the server says is taken for its answer.</summary>
    private const int AnswerMs = 2500;

    private List<string> _lines = [];
    private long _shownUntil;
    private bool _isAwaited;
    private long _askedAt = -AnswerMs;

    private GameFont Font => client.Fonts.SmallWhite;

    public void Show(string text)
    {
        _lines = Font.SplitToLines(text, Width - 16);
        _shownUntil = client.Clock.Now + MsPerLine * Math.Max(1, _lines.Count) + LeastMs;
    }

    /// <summary>The player has asked for something in the panel, which covers the place where notices usually appear.</summary>
    public void Expect()
    {
        if (client.Panels.IsOpen)
            (_isAwaited, _askedAt) = (true, client.Clock.Now);
    }

    /// <summary>Shows a text of the server's if it answers the player's request; false when it belongs elsewhere.</summary>
    public bool TakeAnswer(string text)
    {
        if (!client.Panels.IsOpen || !(_isAwaited || client.Clock.Now - _askedAt < AnswerMs))
            return false;
        _isAwaited = false;
        Show(text);
        return true;
    }

    public void Paint(DrawContext g)
    {
        if (client.Clock.Now >= _shownUntil)
            return;
        var place = new Box((g.Width - Width) / 2, Top, Width, Math.Max(22, _lines.Count * Font.Height + 10));
        g.SetColor(0x000000, 0.7f);
        g.FillRoundRect(place, 8);
        for (int i = 0; i < _lines.Count; i++)
            Font.DrawString(g, _lines[i], place.MiddleX + 1, place.Y + 5 + i * Font.Height, TextAlign.Center);
    }
}
