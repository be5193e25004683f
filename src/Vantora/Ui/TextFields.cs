using Vantora.Client;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>The fields of a form, of which the player writes in one at a time. Up, Down and Tab change it.</summary>
internal sealed class TextFields(GameClient client, params IReadOnlyList<TextField> fields)
{
    public int Count => fields.Count;

    public TextField this[int index] => fields[index];

    /// <summary>What the player has written in each.</summary>
    public string[] ReadAll() => [.. fields.Select(field => field.Text)];

    public void Update()
    {
        foreach (var field in fields)
            field.Update();
    }

    public void HandleInput()
    {
        if (client.Input.Take(GameKey.Up))
            FocusNext(-1);
        else if (client.Input.Take(GameKey.Down) || client.Input.Take(GameKey.Tab))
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

    private void FocusNext(int step)
    {
        int focused = 0;
        while (focused < fields.Count && !fields[focused].IsFocused)
            focused++;
        if (fields.Count > 0)
            fields[focused == fields.Count ? 0 : (focused + step + fields.Count) % fields.Count].Focus();
    }
}
