namespace Vantora.World.Characters;

/// <summary>How far a character has come: its level, and the task that leads it on.</summary>
internal partial class Char
{
    private const int FullProgress = 10_000;

    /// <summary>Finds the level that belongs to the power, and the way to the next one.</summary>
    public void UpdateLevelFromPower()
    {
        long[] levels = Client.Data.LevelPowers;
        int level = levels.Length - 1;
        while (level >= 0 && Power < levels[level])
            level--;
        LevelIndex = Math.Max(0, level);
        if (level < 0)
        {
            LevelProgress = 0;
            return;
        }

        long way = level + 1 < levels.Length ? levels[level + 1] - levels[level] : 1;
        long done = Math.Min(Power - levels[level], way);
        LevelProgress = way > 0 ? (int)((Int128)done * FullProgress / way) : FullProgress;
    }
}
