using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>
/// The fields of a form, of which the player writes in one at a time. Up, Down and Tab change it, and Enter leads on as long as the
/// next one is empty. The form places them after each update, and stands as much higher as they need to be seen.
/// </summary>
internal sealed class TextFields(GameClient client, params IReadOnlyList<TextField> fields)
{
    private const int Margin = 4;

    public int Count => fields.Count;

    public TextField this[int index] => fields[index];

    /// <summary>
    /// How much higher than usual the form stands, so that neither the field that the player writes in nor the next row is
    /// covered.
    /// </summary>
    public int Raised { get; private set; }

    /// <summary>What the player has written in each.</summary>
    public string[] ReadAll() => [.. fields.Select(field => field.Text)];

    /// <param name="floor">Below it the form's own buttons cover the fields, if the screen's keyboard doesn't.</param>
    public void Update(int floor = int.MaxValue)
    {
        foreach (var field in fields)
            field.Update();
        if (!client.Input.IsPointerDown && !client.Input.IsPointerReleased)   // a field mustn't leave the finger that is on it
            Raised = Math.Max(0, Raised + SeenBottom() + Margin - (client.Canvas.Keyboard.IsShown ? client.Canvas.Keyboard.Top : floor));
    }

    public void HandleInput()
    {
        if (client.Input.Take(GameKey.Up))
            FocusNext(-1);
        else if (client.Input.Take(GameKey.Down) || client.Input.Take(GameKey.Tab) || IsNextEmpty && client.Input.Take(GameKey.Fire))
            FocusNext(1);
        foreach (var field in fields)
            field.UpdatePointer();
    }

    public void Paint(DrawContext g)
    {
        foreach (var field in fields)
            field.Paint(g);
    }

    public void Unfocus()
    {
        foreach (var field in fields)
            field.Unfocus();
    }

    /// <summary>Lower edge of the row after that of the focused field, or of its own when it is the last.</summary>
    private int SeenBottom()
    {
        int row = int.MaxValue, seen = 0;
        foreach (var field in fields)
        {
            if (field.Place.Y > row)
                return field.Place.Bottom;
            if (field.IsFocused)
                (row, seen) = (field.Place.Y, field.Place.Bottom);
        }

        return seen;
    }

    /// <summary>The player has written something, and the field after it is still to be filled.</summary>
    private bool IsNextEmpty => Focused + 1 < fields.Count && fields[Focused].Text.Length > 0 && fields[Focused + 1].Text.Length == 0;

    /// <summary>The number of the field that the player writes in, or how many there are.</summary>
    private int Focused
    {
        get
        {
            int focused = 0;
            while (focused < fields.Count && !fields[focused].IsFocused)
                focused++;
            return focused;
        }
    }

    private void FocusNext(int step)
    {
        int focused = Focused;
        if (fields.Count > 0)
            fields[focused == fields.Count ? 0 : (focused + step + fields.Count) % fields.Count].Focus();
    }
}
