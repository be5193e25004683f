using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>A box with commands that waits for an answer. While it is open nothing below it gets any input.</summary>
internal abstract class DialogBase(GameClient client) : ILayer
{
    private readonly SoftKeys _softKeys = new(client);

    protected GameClient Client { get; } = client;

    public bool IsOpen => Client.Canvas.Dialogs.Current == this;

    public Command? LeftCommand { get => _softKeys.Left; protected set => _softKeys.Left = value; }
    public Command? CenterCommand { get => _softKeys.Center; protected set => _softKeys.Center = value; }
    public Command? RightCommand { get => _softKeys.Right; protected set => _softKeys.Right = value; }

    public virtual void Update()
    {
    }

    public virtual void UpdateKey()
    {
        if (!_softKeys.Update() && Client.Input.Take(GameKey.Escape))
            (RightCommand ?? LeftCommand ?? CenterCommand)?.Perform(Client);
        Client.Input.ClearKeyPress();
        Client.Input.ClearKeyHold();
    }

    public virtual void Paint(DrawContext g) => _softKeys.Paint(g);

    /// <summary>The dialog has gone, by its own command or because another one took its place.</summary>
    public virtual void Closed()
    {
    }

    /// <summary>Puts the commands side by side on the lower edge of the dialog's box.</summary>
    protected void PlaceCommands(int y)
    {
        const int gap = 8;
        ReadOnlySpan<Command?> all = [LeftCommand, CenterCommand, RightCommand];
        int count = 0;
        foreach (var command in all)
            count += command is null ? 0 : 1;
        int x = (Client.Canvas.Width - count * (Command.ButtonWidth + gap) + gap) / 2;
        foreach (var command in all)
        {
            if (command is null)
                continue;
            command.At(x, y);
            x += Command.ButtonWidth + gap;
        }
    }
}
