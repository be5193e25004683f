using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;
using Vantora.Ui;

namespace Vantora.Front;

/// <summary>A form over the running world: text fields that all have to be filled. Up and Down change the field.</summary>
internal abstract class FormScreen : ScreenBase
{
    private const int RowHeight = 35;
    private const int Padding = 16;
    private const int WidestBox = 320;

    private List<string> _lines = [];
    private TextFields _fields;

    protected FormScreen(GameClient client) : base(client)
    {
        _fields = new TextFields(client);
        LeftButton = new Button(Texts.Close, ShowWorld);
        CenterButton = new Button(Texts.Ok, Confirm);
    }

    protected TextFields Fields => _fields;

    private GameFont Font => Client.Fonts.SmallBrown;
    private int Width => Math.Min(Client.Canvas.Width - 20, WidestBox);
    private int Height => _lines.Count * Font.Height + _fields.Count * RowHeight + 36;
    private Box Place => new((Client.Canvas.Width - Width) / 2, Math.Max(0, (Client.Canvas.Height - Height) * 2 / 3), Width, Height);

    public override void Hide() => _fields.Unfocus();

    public override void Update()
    {
        Client.WorldScreen.Update();
        _fields.Update();
    }

    public override void UpdateKey()
    {
        _fields.UpdateKey();
        if (Input.Take(GameKey.Escape))
            ShowWorld();
        base.UpdateKey();
        Input.ClearKeyPress();
    }

    public override void Paint(DrawContext g)
    {
        Client.WorldScreen.Paint(g);
        g.Reset();
        Client.Canvas.Frames.PaintFrame(g, Place);
        for (int i = 0; i < _lines.Count; i++)
            Font.DrawString(g, _lines[i], Client.Canvas.HalfWidth + 1, Place.Y + 12 + i * Font.Height, TextAlign.Center);
        _fields.Paint(g);
        base.Paint(g);
    }

    /// <summary>What the form does once everything is filled.</summary>
    protected abstract void Submit();

    /// <summary>Tells what is missing in an empty field.</summary>
    protected virtual string Missing(int field) => Texts.FillInEverything;

    protected void Fill(string text, params IReadOnlyList<(string Hint, TextMode Mode)> fields)
    {
        _lines = Font.SplitToLines(text, Width - 2 * Padding - 4);
        _fields = new TextFields(Client, [.. fields.Select(_ => new TextField(Client))]);
        for (int i = 0; i < _fields.Count; i++)
        {
            _fields[i].Hint = fields[i].Hint;
            _fields[i].SetMode(fields[i].Mode);
            _fields[i].At(Place.X + Padding, Place.Y + 20 + _lines.Count * Font.Height + i * RowHeight, Width - 2 * Padding);
        }

        int y = Place.Bottom - Button.DefaultHeight / 2;
        LeftButton!.At(Client.Canvas.HalfWidth - Button.DefaultWidth - 4, y);
        CenterButton!.At(Client.Canvas.HalfWidth + 4, y);
        if (_fields.Count > 0)
            _fields[0].Focus();
    }

    protected void ShowWorld() => Client.WorldScreen.Show();

    private void Confirm()
    {
        for (int i = 0; i < _fields.Count; i++)
        {
            if (_fields[i].Text.Length > 0)
                continue;
            Client.Canvas.Dialogs.ShowMessage(Missing(i), _fields[i].Focus);
            return;
        }

        Submit();
    }
}
