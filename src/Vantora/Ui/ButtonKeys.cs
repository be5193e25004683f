using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>Several buttons of which the player presses one. Arrow keys lead from one to the next on that side, and Enter presses it.</summary>
internal sealed class ButtonKeys(GameClient client)
{
    /// <summary>The player has moved with keys since he last clicked.</summary>
    private bool _areUsed;

    /// <summary>Number of the button that Enter presses. Whoever brings other buttons says which it is.</summary>
    public int Focus { get; set; }

    /// <summary>Presses the button that the player has chosen with a key or the pointer, if any.</summary>
    public void Update(ReadOnlySpan<Button> buttons)
    {
        Step(buttons, (client.Input.Take(GameKey.Right) ? 1 : 0) - (client.Input.Take(GameKey.Left) ? 1 : 0), 0);
        Step(buttons, 0, (client.Input.Take(GameKey.Down) ? 1 : 0) - (client.Input.Take(GameKey.Up) ? 1 : 0));
        var focused = buttons[Focus];
        if (client.Input.Take(GameKey.Fire))
        {
            focused.Press(client);
            return;
        }

        foreach (var button in buttons)
        {
            if (!button.PressIfClicked(client))
                continue;
            _areUsed = false;
            return;
        }

        focused.IsHeld |= _areUsed;
    }

    /// <summary>What Enter presses is lit, unless the mouse points at another button; once the player uses the keys it looks pressed.</summary>
    public void Paint(DrawContext g, ReadOnlySpan<Button> buttons)
    {
        bool isPointed = false;
        foreach (var button in buttons)
            isPointed |= client.Input.IsMouseIn(button.Place);
        for (int i = 0; i < buttons.Length; i++)
            buttons[i].Paint(g, client, isLit: i == Focus && !isPointed);
    }

    private void Step(ReadOnlySpan<Button> buttons, int x, int y)
    {
        if (x == 0 && y == 0)
            return;
        var from = buttons[Focus].Place;
        int nearest = int.MaxValue;
        for (int i = 0; i < buttons.Length; i++)
        {
            int dx = buttons[i].Place.MiddleX - from.MiddleX, dy = buttons[i].Place.MiddleY - from.MiddleY;
            int distance = Math.Abs(dx) + Math.Abs(dy) * client.Canvas.Width;   // the next row comes before any other
            if (dx * x + dy * y <= 0 || x != 0 && dy != 0 || distance >= nearest)
                continue;
            (Focus, nearest) = (i, distance);
        }

        _areUsed = true;
    }
}
