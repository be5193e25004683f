using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Panels;

/// <summary>A short text over the panel that goes by itself, the later the longer it is.</summary>
internal sealed class PanelToast(GameClient client)
{
    private const int Width = 160, Top = 18, TicksPerLine = 25, LeastTicks = 70;

    private List<string> _lines = [];
    private int _ticks;

    private GameFont Font => client.Fonts.SmallWhite;

    public void Show(string text)
    {
        _lines = Font.SplitToLines(text, Width - 16);
        _ticks = TicksPerLine * Math.Max(1, _lines.Count) + LeastTicks;
    }

    public void Update()
    {
        if (_ticks > 0)
            _ticks--;
    }

    public void Paint(DrawContext g)
    {
        if (_ticks == 0)
            return;
        var place = new Box((g.Width - Width) / 2, Top, Width, Math.Max(22, _lines.Count * Font.Height + 10));
        g.SetColor(0x000000, 0.7f);
        g.FillRoundRect(place, 8);
        for (int i = 0; i < _lines.Count; i++)
            Font.DrawString(g, _lines[i], place.MiddleX + 1, place.Y + 5 + i * Font.Height, TextAlign.Center);
    }
}
