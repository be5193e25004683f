namespace Vantora.Player;

/// <summary>Other players, as far as the server tells of them beyond what is seen on the map.</summary>
internal sealed class People
{
    public List<Person> Friends { get; set; } = [];

    /// <summary>Who has beaten the player.</summary>
    public List<Person> Enemies { get; set; } = [];

    /// <summary>The player on the map about whom more was asked; null for nobody.</summary>
    public int? ViewedId { get; set; }

    /// <summary>What the server offers to do with the player who is chosen.</summary>
    public PlayerChoice[] Choices { get; set; } = [];
}

/// <param name="Detail">What the server tells of a friend's power, or of an enemy.</param>
internal sealed record Person(int Id, Figure Figure, string Name, string Detail)
{
    public bool IsOnline { get; set; }
}

internal readonly record struct PlayerChoice(string Caption, string Detail, int Id);
