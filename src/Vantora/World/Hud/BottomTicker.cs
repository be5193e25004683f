using Vantora.Client;
using Vantora.Draw;

namespace Vantora.World.Hud;

/// <summary>Notices of the server that run along the lower edge, one after another. Important ones darken the sky meanwhile.</summary>
internal sealed class BottomTicker(GameClient client)
{
    private const int Speed = 2, Height = 13;
    private const char Important = '!';

    private readonly Queue<string> _lines = [];
    private int _x, _width;

    private GameFont Font => client.Fonts.SmallOrange;

    /// <summary>The keys of the captcha lie there: the notice goes on when it is solved.</summary>
    private bool Waits => client.WorldScreen.Captcha.IsOpen;

    public void Add(string text)
    {
        if (text.StartsWith(Important))
        {
            text = text[1..];
            client.World.Background.HasImportantNotice = true;
        }

        _lines.Enqueue(text);
        if (_lines.Count == 1)
            Begin();
    }

    public void Update()
    {
        if (_lines.Count == 0 || Waits)
            return;
        _x -= Speed;
        if (_x >= -_width)
            return;
        _lines.Dequeue();
        if (_lines.Count > 0)
            Begin();
        else
            Clear();
    }

    public void Paint(DrawContext g)
    {
        if (client.Settings.HidesServerNotices.IsOn || Waits || !_lines.TryPeek(out string? text))
            return;
        g.SetColor(0x000000, 0.5f);
        g.FillRect(0, g.Height - Height, g.Width, Height);
        Font.DrawStringOutline(g, text, _x, g.Height - Height, TextAlign.Left, client.Fonts.SmallBrown);
    }

    private void Clear()
    {
        _lines.Clear();
        client.World.Background.HasImportantNotice = false;
    }

    private void Begin() => (_x, _width) = (client.Canvas.Width, Font.WidthOf(_lines.Peek()));
}
