using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>Asks for one line of text.</summary>
internal sealed class PromptDialog : DialogBase
{
    private const int Padding = 16;
    private const int WidestBox = 280;

    private readonly TextField _field;
    private List<string> _lines = [];

    public PromptDialog(GameClient client) : base(client) => _field = new TextField(client);

    /// <summary>What the player has written.</summary>
    public string Text => _field.Text;

    private GameFont Font => Client.Fonts.SmallBrown;
    private int Width => Math.Min(WidestBox, Client.Canvas.Width - 20);
    private int Height => _lines.Count * Font.Height + _field.Height + 50;
    private Box Place => new((Client.Canvas.Width - Width) / 2, (Client.Canvas.Keyboard.Top - Height) / 2, Width, Height);

    public void Fill(string prompt, string hint, TextMode mode, int maxLength, Button ok)
    {
        _lines = Font.SplitEvenly(prompt, Width - 2 * Padding);
        _field.SetMode(mode, maxLength);
        _field.SetText("");
        _field.Hint = hint;
        _field.At(Place.X + Padding, Place.Y + 16 + _lines.Count * Font.Height, Width - 2 * Padding);
        (LeftButton, CenterButton) = (new Button(Texts.Cancel, Client.Canvas.Dialogs.Close), ok);
        PlaceButtons(Math.Min(Place.Bottom - Button.DefaultHeight / 2, Client.Canvas.Keyboard.Top - Button.DefaultHeight - 1));
        _field.Focus();
        Client.Canvas.Keyboard.Raise();
    }

    public override void Update()
    {
        _field.Focus();
        _field.Update();
    }

    public override void HandleInput()
    {
        _field.UpdatePointer();
        base.HandleInput();
    }

    public override void Paint(DrawContext g)
    {
        Client.Canvas.Frames.PaintFrame(g, Place);
        for (int i = 0; i < _lines.Count; i++)
            Font.DrawString(g, _lines[i], Client.Canvas.HalfWidth + 1, Place.Y + 10 + i * Font.Height, TextAlign.Center);
        _field.Paint(g);
        base.Paint(g);
    }

    public override void Closed() => _field.Unfocus();
}
