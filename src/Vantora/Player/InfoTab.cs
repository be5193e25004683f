namespace Vantora.Player;

/// <summary>A page of text that the server wrote for the player.</summary>
internal sealed record InfoTab(string Title, string Subtitle, InfoRow[] Rows);

/// <param name="IconId">Small image.</param>
/// <param name="Text">What it says.</param>
internal readonly record struct InfoRow(int IconId, string Text);
