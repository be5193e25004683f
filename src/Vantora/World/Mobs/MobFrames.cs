using Vantora.Data;

namespace Vantora.World.Mobs;

/// <summary>Which frames of its figure a monster shows for what it does.</summary>
internal sealed class MobFrames
{
    /// <summary>The server sends the frames with a figure of this kind; for all others the client knows them.</summary>
    private const int KindWithRows = 2;
    private const int RowCount = 6;

    private static readonly int[] Idle = [0, 0, 0, 0, 0, 0, 0, 0, 1, 1, 1, 1];
    private static readonly int[] Floating = [0, 0, 0, 0, 0, 1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 2, 2];
    private static readonly int[] Lashing = [3, 3, 3, 3, 4, 4, 4, 4, 5, 5, 5, 5];

    private static readonly MobFrames Early = new()
    {
        Move = [1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3, 2, 2, 2],
        NarrowMove = [1, 1, 2, 2, 3, 3, 2],
        Attack = [4, 5, 6],
        RangedAttack = [7, 8, 9],
    };

    private static readonly MobFrames Middle = new()
    {
        Move = [2, 2, 3, 3, 2, 2, 4, 4, 2, 2, 3, 3, 2, 2, 4, 4],
        NarrowMove = [2, 2, 3, 3, 2, 2, 4, 4],
        Attack = [5, 6, 7, 8, 9, 10, 11, 12],
        RangedAttack = [5, 12, 13, 14],
        _flinch = (1, 15),
        _stun = (15, 1),
    };

    private static readonly MobFrames Late = new()
    {
        Move = [1, 1, 1, 1, 2, 2, 2, 2, 1, 1, 1, 1, 3, 3, 3, 3],
        NarrowMove = [1, 1, 2, 2, 1, 1, 3, 3],
        Attack = [4, 4, 4, 5, 5, 5, 6, 6, 6, 6, 6],
        RangedAttack = [7, 7, 7, 8, 8, 8, 9, 9, 9, 9, 9],
    };

    private static readonly MobFrames Floater = new() { Stand = Floating, Move = Floating, NarrowMove = Floating, Attack = Lashing, RangedAttack = Lashing, _hurt = Lashing };

    /// <summary>Frames in which the monster suffers; null for two that take turns.</summary>
    private int[]? _hurt;
    private (int First, int Last) _flinch = (10, 11);

    /// <summary>While it is stunned: for six ticks of twenty, and for the rest.</summary>
    private (int Short, int Long) _stun = (10, 11);

    public int[] Stand { get; private init; } = Idle;
    public int[] Move { get; private init; } = Idle;

    /// <summary>As <see cref="Move"/>, for small monsters.</summary>
    public int[] NarrowMove { get; private init; } = Idle;
    public int[] Attack { get; private init; } = Idle;
    public int[] RangedAttack { get; private init; } = Idle;

    /// <summary>Frames that are missing are replaced by standing.</summary>
    public static MobFrames Of(int templateId, MobTemplate? template)
    {
        if (template is not { FigureKind: KindWithRows, FrameRows.Length: > 0 })
            return Known(templateId);
        int[][] rows = [.. Enumerable.Range(0, RowCount).Select(row => row < template.FrameRows.Length && template.FrameRows[row].Length > 0 ? template.FrameRows[row] : [0])];
        return new MobFrames { Stand = rows[0], Move = rows[1], NarrowMove = rows[2], Attack = rows[3], RangedAttack = rows[4], _hurt = rows[5] };
    }

    public int Stunned(int tick) => _hurt is { } hurt ? hurt[tick % hurt.Length] : tick % 20 < 6 ? _stun.Short : _stun.Long;

    public int Dying(int tick) => _hurt is { } hurt ? hurt[tick % hurt.Length] : _flinch.Last;

    public int Flinch(int frame, int tick) => _hurt is { } hurt ? hurt[tick % hurt.Length] : frame == _flinch.First ? _flinch.Last : _flinch.First;

    /// <summary>Two frames that take turns are both seen before the monster goes on.</summary>
    public bool MayEndFlinch(int frame) => _hurt is not null || frame == _flinch.Last;

    private static MobFrames Known(int templateId) => templateId switch
    {
        Mob.Floater => Floater,
        (>= 58 and <= 65) or 67 or 68 => Middle,
        >= Mob.FirstLate => Late,
        _ => Early,
    };
}
