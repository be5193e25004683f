namespace Vantora.Player;

/// <summary>Something that the player has achieved or can achieve, with its reward in rubies.</summary>
internal sealed class Achievement
{
    public string Title { get; init; } = "";
    public string Subtitle { get; init; } = "";
    public int Reward { get; init; }
    public bool IsDone { get; init; }
    public bool IsClaimed { get; set; }
}
