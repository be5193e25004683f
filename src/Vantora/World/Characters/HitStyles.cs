using Vantora.Client;

namespace Vantora.World.Characters;

/// <summary>
/// The looks of a hit that a player can choose between. Each is open from a level on; the choice is kept under the character's id.
/// </summary>
/// <param name="Record">Begins the name of the record with the choice.</param>
/// <param name="Levels">The level that each look stands for.</param>
internal sealed record HitStyles(string Record, long[] Levels)
{
    public static readonly HitStyles ForMobs = new("selectedEffMob_", [0, 1, 8, 15, 17, 20]);
    public static readonly HitStyles ForCharacters = new("selectedEffBoss_", [8, 16, 17]);

    /// <summary>The level of the look that the player chose; null when he chose none or may not have it.</summary>
    public long? LevelOf(GameClient client, Char attacker)
    {
        if (!attacker.IsMe)
            return null;
        int choice = client.Records.LoadByte(Record + attacker.CharId);
        return (uint)choice < (uint)Levels.Length && attacker.Stats.SkillFxLevel >= Levels[choice] ? Levels[choice] : null;
    }
}
