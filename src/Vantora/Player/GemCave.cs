namespace Vantora.Player;

/// <summary>Gems that grow in a cave of the player's own.</summary>
/// <param name="Level">0 while the cave is closed.</param>
/// <param name="Gems">One for each of its places.</param>
internal sealed record GemCave(int Level, CaveGem[] Gems)
{
    public const int Places = 5;
}

/// <param name="ItemId">-1 for an empty place.</param>
/// <param name="Goal">Years that it should reach.</param>
/// <param name="Level">How far it has grown.</param>
/// <param name="Years">Years that it has grown.</param>
internal readonly record struct CaveGem(int ItemId, int Goal, int Level, int Years);
