namespace Vantora.LocalServer.Data;

/// <summary>The card of each monster: it levels up with every so many beaten ones and lends its owner some of its strength.</summary>
internal static class Cards
{
    public const int MostInUse = 3;

    private static readonly int[] BeatenForLevel = [0, 10, 60, 250];

    public static int MaxLevel => BeatenForLevel.Length - 1;

    public static int LevelFor(int beaten)
    {
        int level = MaxLevel;
        while (BeatenForLevel[level] > beaten)
            level--;
        return level;
    }

    /// <summary>How far it is to the next level, in steps of one byte.</summary>
    public static (int Done, int Needed) Progress(int beaten)
    {
        int level = LevelFor(beaten);
        if (level == MaxLevel)
            return (100, 100);
        int needed = BeatenForLevel[level + 1] - BeatenForLevel[level];
        return (100 * (beaten - BeatenForLevel[level]) / needed, 100);
    }

    /// <summary>What a card lends, and from which level on.</summary>
    public static (int Attribute, int Value, int FromLevel)[] Gifts(MobDefinition mob) =>
        [(ItemAttributes.Hp, 10 * mob.Level, 1), (ItemAttributes.Ki, 10 * mob.Level, 2), (ItemAttributes.Attack, 1 + mob.Level / 2, 3)];
}
