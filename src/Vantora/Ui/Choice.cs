namespace Vantora.Ui;

/// <summary>One of several things that a menu or a question offers: what it says and what it does.</summary>
internal sealed record Choice(string Caption, Action? Action)
{
    /// <summary>The menu writes it in red.</summary>
    public bool IsMarked { get; init; }

    /// <summary>The menu shows it as a flat button instead of a card.</summary>
    public bool IsFlat { get; init; }
}
