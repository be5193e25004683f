namespace Vantora.LocalServer.Data;

/// <summary>What a new character may look like.</summary>
internal static class CharacterLooks
{
    /// <summary>Three heads for each people.</summary>
    public static readonly int[][] Heads = [[127, 108, 110], [128, 111, 113], [126, 101, 103]];
}
