using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.Panels;

/// <summary>A short text over the panel that goes by itself, the later the longer it is.</summary>
internal sealed class PanelToast(GameClient client)
{
    private const int Width = 160, Top = 18, MsPerLine = 500, LeastMs = 1400;

    private List<string> _lines = [];
    private long _shownUntil;

    private GameFont Font => client.Fonts.SmallWhite;

    public void Show(string text)
    {
        string plain = text.StartsWith('|') ? MarkedRow.Parse(text, MarkedRow.NoColour).Text : text;
        _lines = Font.SplitToLines(plain, Width - 16);
        _shownUntil = client.Clock.Now + MsPerLine * Math.Max(1, _lines.Count) + LeastMs;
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
