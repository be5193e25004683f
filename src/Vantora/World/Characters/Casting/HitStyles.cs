using Vantora.Client;

namespace Vantora.World.Characters.Casting;

/// <summary>
/// The looks of a hit that a player can choose between. Each is open from a level on; the choice is kept under the character's id.
/// </summary>
/// <param name="Record">Begins the name of the record with the choice.</param>
/// <param name="Levels">The level that each look stands for.</param>
/// <param name="Pictures">Names of the pictures that stand for them; those with a 1 at their end show them locked.</param>
/// <param name="Blows">Names of the skeletons that show it, and the level from which on they do, the highest first.</param>
internal sealed record HitStyles(string Record, long[] Levels, string[] Pictures, (long Level, string Name)[] Blows)
{
    public static readonly HitStyles ForMobs = new(
        "selectedEffMob_", [0, 1, 8, 15, 17, 20], ["ngusac", "chemtim", "set", "truloc", "bomtim", "kiemdam"],
        [(20, "mob_kiemdam"), (17, "mob_bomtim"), (15, "mob_truloc"), (8, "mob_set"), (1, "mob_chemtim"), (long.MinValue, "mob_ngusac")]);

    public static readonly HitStyles ForCharacters = new(
        "selectedEffBoss_", [8, 16, 17], ["camap", "hovang", "phikiem"],
        [(17, "boss_phikiem"), (9, "boss_hovang"), (1, "boss_camap"), (long.MinValue, "")]);

    public string BlowOf(long level) => Array.Find(Blows, blow => level >= blow.Level).Name;

    /// <summary>The look that the player has chosen; where he may not have it, the best that he may takes its place for good.</summary>
    public int Choice(GameClient client)
    {
        long level = client.MyChar.Stats.HitEffectLevel;
        int choice = client.Records.LoadByte(Record + client.MyChar.CharId);
        if ((uint)choice < (uint)Levels.Length && level >= Levels[choice])
            return choice;
        int best = Math.Max(0, Array.FindLastIndex(Levels, needed => level >= needed));
        if (best != choice)
            Choose(client, best);
        return best;
    }

    public void Choose(GameClient client, int look) => client.Records.SaveByte(Record + client.MyChar.CharId, look);

    /// <summary>The level of the look that the player chose; null when he chose none or may not have it.</summary>
    public long? LevelOf(GameClient client, Char attacker)
    {
        if (!attacker.IsMe)
            return null;
        int choice = client.Records.LoadByte(Record + attacker.CharId);
        return (uint)choice < (uint)Levels.Length && attacker.Stats.HitEffectLevel >= Levels[choice] ? Levels[choice] : null;
    }
}
