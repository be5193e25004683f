namespace Vantora.Player;

/// <summary>A page of text that the server wrote for the player.</summary>
internal sealed record InfoTab(string Title, string Subtitle, InfoRow[] Rows)
{
    /// <summary>What stands on its tab: one line or two.</summary>
    public string[] Caption { get; } = Subtitle.Length > 0 ? [Title, Subtitle] : [Title];
}

/// <param name="IconId">Small image.</param>
/// <param name="Text">What it says.</param>
internal readonly record struct InfoRow(int IconId, string Text);
