using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>A text that the server leaves standing at the left until it takes it away.</summary>
internal sealed class Banner(GameClient client)
{
    private const int Width = 500, LineHeight = 18, Highest = 85;

    private List<string> _lines = [];

    public int Bottom => _lines.Count == 0 ? client.WorldScreen.Hud.Icons.Bottom : Top + LineHeight * _lines.Count;

    private int Top => Math.Max(Highest, client.WorldScreen.Hud.Icons.Bottom);

    public void Set(string text) => _lines = text.Length == 0 ? [] : client.Fonts.SmallWhite.SplitToLines(text, Math.Min(Width, client.Canvas.Width - 10));

    public void Paint(DrawContext g)
    {
        for (int i = 0; i < _lines.Count; i++)
            client.Fonts.SmallWhite.DrawStringShadow(g, _lines[i], 5, Top + LineHeight * i, TextAlign.Left, client.Fonts.SmallBrown);
    }
}
