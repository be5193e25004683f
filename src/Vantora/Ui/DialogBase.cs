using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>A box with commands that waits for an answer. While it is open nothing below it gets any input.</summary>
internal abstract class DialogBase(GameClient client)
{
    private readonly SoftKeys _softKeys = new(client);

    protected GameClient Client { get; } = client;

    public Button? LeftButton { get => _softKeys.Left; protected set => _softKeys.Left = value; }
    public Button? CenterButton { get => _softKeys.Center; protected set => _softKeys.Center = value; }
    public Button? RightButton { get => _softKeys.Right; protected set => _softKeys.Right = value; }

    public virtual void Update()
    {
    }

    public virtual void HandleInput()
    {
        if (!_softKeys.Update() && Client.Input.Take(GameKey.Escape))
            (RightButton ?? LeftButton ?? CenterButton)?.Press(Client);
        Client.Input.ClearKeyPress();
        Client.Input.ClearKeyHold();
    }

    public virtual void Paint(DrawContext g) => _softKeys.Paint(g);

    /// <summary>The dialog has gone, by its own command or because another one took its place.</summary>
    public virtual void Closed()
    {
    }

    /// <summary>Puts the commands side by side on the lower edge of the dialog's box.</summary>
    protected void PlaceButtons(int y)
    {
        const int gap = 8;
        ReadOnlySpan<Button?> all = [LeftButton, CenterButton, RightButton];
        int count = 0;
        foreach (var command in all)
            count += command is null ? 0 : 1;
        int x = (Client.Canvas.Width - count * (Button.DefaultWidth + gap) + gap) / 2;
        foreach (var command in all)
        {
            if (command is null)
                continue;
            command.At(x, y);
            x += Button.DefaultWidth + gap;
        }
    }
}
