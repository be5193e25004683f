using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>A text in a box near the lower edge of the canvas, with up to three answers.</summary>
internal sealed class MessageDialog(GameClient client) : DialogBase(client)
{
    private const long Never = -1;
    private const int LowestHeight = 80;
    private const int Padding = 18;

    private List<string> _lines = [];
    private long _closeTime = Never;

    public string Text { get; private set; } = "";

    /// <summary>Shows the sign that the game is waiting for an answer.</summary>
    public bool IsWaiting { get; private set; }

    private int Margin => Client.Canvas.Width > 320 ? 80 : 35;
    private GameFont Font => Client.Fonts.SmallBrown;
    private int BoxHeight => _lines.Count <= 1 ? LowestHeight : Font.Height * _lines.Count + 50;
    private int BoxY => Client.Canvas.Height - BoxHeight - 38;

    public void Fill(string text, Command? left = null, Command? center = null, Command? right = null, bool isWaiting = false, long closeAfter = Never)
    {
        (LeftCommand, CenterCommand, RightCommand) = (left, center, right);
        PlaceCommands(Client.Canvas.Height - 50);
        IsWaiting = isWaiting;
        _closeTime = closeAfter == Never ? Never : Client.Clock.Now + closeAfter;
        SetText(text);
    }

    /// <summary>Another text for the same question.</summary>
    public void SetText(string text) => (Text, _lines) = (text, Font.SplitToLines(text, Client.Canvas.Width - 2 * Margin - 2 * Padding));

    public override void Update()
    {
        if (_closeTime != Never && Client.Clock.Now > _closeTime)
            Client.Canvas.Dialogs.Close();
    }

    public override void Paint(DrawContext g)
    {
        int middle = Client.Canvas.HalfWidth;
        Client.Canvas.Frames.PaintPopupFrame(g, Margin, BoxY, Client.Canvas.Width - 2 * Margin, BoxHeight);
        int top = BoxY + (BoxHeight - Font.Height * _lines.Count) / 2;
        if (IsWaiting)
            Client.Canvas.Frames.PaintSpinner(g, middle, top - 14);
        int y = top - (IsWaiting ? 2 : 8);
        foreach (string line in _lines)
        {
            Font.DrawString(g, line, middle + 1, y, TextAlign.Center);
            y += Font.Height;
        }

        base.Paint(g);
    }
}
