namespace Vantora.Player;

/// <summary>Other players, as far as the server tells of them beyond what is seen on the map.</summary>
internal sealed class People
{
    /// <summary>What the server offers to do with the player who is chosen.</summary>
    public PlayerChoice[] Choices { get; set; } = [];
}

internal readonly record struct PlayerChoice(string Caption, string Detail, int Id);
