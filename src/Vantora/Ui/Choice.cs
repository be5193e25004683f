using Vantora.Draw;

namespace Vantora.Ui;

/// <summary>One of several things that a menu or a question offers: what it says and what it does.</summary>
internal sealed record Choice(string Caption, Action? Action)
{
    /// <summary>The menu writes it in red.</summary>
    public bool IsMarked { get; init; }

    /// <summary>Says what will happen, while it is the chosen one.</summary>
    public string? Hint { get; init; }

    /// <summary>What it turns on and off is on; missing for everything else.</summary>
    public Func<bool>? IsOn { get; init; }

    /// <summary>What is set at present. Lists show it beside the caption.</summary>
    public Func<string>? Value { get; init; }

    /// <summary>Paints its picture around a place.</summary>
    public Action<DrawContext, int, int>? PaintIcon { get; init; }

    /// <summary>Something behind it is going on.</summary>
    public bool IsActive { get; init; }
}
