namespace Vantora.Player;

/// <summary>Where the player can go without walking.</summary>
internal sealed class Travel
{
    /// <summary>Maps that can be reached at once. The server knows them by their place in the list.</summary>
    public Destination[] Destinations { get; set; } = [];
}

internal readonly record struct Destination(string Name, string Detail);
