using Vantora.Core;
using Vantora.LocalServer.Data;

namespace Vantora.LocalServer.Pictures;

/// <summary>How one monster moves: its picture, the pieces and frames in it, and which frames belong to what it does.</summary>
internal sealed record MobArt(string Picture, byte[] Description, int[][] Rows);

/// <summary>Finds the drawings of the monsters; mobs.json has the rows of frames.</summary>
internal sealed class MobArtBook(ContentFolder content)
{
    /// <summary>Standing, moving, moving of narrow ones, attack, attack from afar, hurt.</summary>
    private const int Attack = 3, Hurt = 5;

    private static readonly int[][] Still = [[0], [0], [0], [0], [0], [0]];

    private readonly Dictionary<string, MobEntry> _drawn = content.Table("mobs.json", ContentJson.Default.DictionaryStringMobEntry) ?? [];

    public MobArt Get(MobDefinition mob)
    {
        string[] choice = mob.Art.Split('|');
        string name = choice.FirstOrDefault(_drawn.ContainsKey, choice[^1]), picture = "mob/" + name;
        var description = content.Description(picture);
        int[][] rows = description is not null && _drawn.TryGetValue(name, out var entry) ? entry.Rows : Still;
        return new(picture, description ?? OnePiece(picture), mob.IsBig ? RowsOfGiant(rows) : rows);
    }

    /// <summary>Big monsters have ten attacks, a death, and for each attack the frame that hits and the spark it leaves.</summary>
    private static int[][] RowsOfGiant(int[][] rows)
    {
        const int Attacks = 10, Burst = 102;
        int hitsAt = rows[Attack].Length * 2 / 3;
        return
        [
            rows[0], rows[1], .. Enumerable.Repeat(rows[Attack], Attacks), rows[0], rows[Hurt], rows[0],
            [.. Enumerable.Repeat(hitsAt, Attacks)], [.. Enumerable.Repeat(Burst, Attacks)],
        ];
    }

    private byte[] OnePiece(string picture)
    {
        var (width, height) = content.SizeOf(picture);
        var description = new DataWriter();
        description.WriteByte(1);
        description.WriteByte(0);
        description.WriteShort(0);
        description.WriteShort(0);
        description.WriteByte(width);
        description.WriteByte(height);
        description.WriteShort(1);
        description.WriteByte(1);
        description.WriteShort(-width / 2);
        description.WriteShort(-height);
        description.WriteByte(0);
        description.WriteShort(0);
        return description.Written.ToArray();
    }

    internal sealed record MobEntry(int[][] Rows);
}
