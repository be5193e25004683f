using Vantora.Core;

namespace Vantora.Panels.Bag;

/// <summary>
/// The bag as a grid: six worn things around a figure, the other worn ones below it, then what is carried. Places count from
/// the upper left corner of what scrolls; worn things come first.
/// </summary>
internal readonly record struct BagGrid(int Width, int Worn, int Carried)
{
    private const int Columns = 6, Step = PanelPage.UsualRowHeight, CellSize = Step - 1;

    /// <summary>Worn slots around the figure, from its middle line, with the way that keys take through them.</summary>
    private static readonly (int Slot, int X, int Y)[] Figure = [(6, 15, -25), (0, -5, 40), (2, 50, 60), (4, -45, 0), (1, 35, 110), (3, -30, 90)];

    private static readonly int[][] FigureRows = [[6], [4], [0, 2], [3, 1]];

    public int Count => Worn + Carried;

    /// <summary>Where the figure and its ground end.</summary>
    public int FigureHeight => OthersTop + Step * RowsFor(Others);

    public int Height => FigureHeight + Step * RowsFor(Carried);

    private int OthersTop => 2 * Step + 135;

    /// <summary>Worn things without a place at the figure.</summary>
    private int Others => Worn - FigureSlots;

    private int FigureSlots
    {
        get
        {
            int count = 0;
            foreach (var (slot, _, _) in Figure)
                count += slot < Worn ? 1 : 0;
            return count;
        }
    }

    public Box PlaceOf(int index)
    {
        if (index >= Worn)
            return Cell(index - Worn, FigureHeight, 0);
        foreach (var (slot, x, y) in Figure)
        {
            if (slot == index)
                return new Box(Width / 2 - Step / 2 + x, Step + 15 + y, CellSize, CellSize);
        }

        int other = OtherNumber(index), inRow = Math.Min(Columns, Others - other / Columns * Columns);
        return Cell(other, OthersTop, (Columns - inRow) * Step / 2);
    }

    public int IndexAt(int x, int y)
    {
        for (int i = 0; i < Count; i++)
        {
            if (PlaceOf(i).Contains(x, y))
                return i;
        }

        return PanelPage.None;
    }

    /// <summary>Where an arrow key leads. Left of the first cell and right of the last one it leads out, to none.</summary>
    /// <param name="from">The chosen cell.</param>
    /// <param name="key">The arrow.</param>
    /// <param name="wayOut">An arrow that leads out at the end of each row, instead of to the next one.</param>
    public int? Move(int from, GameKey key, GameKey? wayOut = null)
    {
        var rows = Rows();
        int row = rows.FindIndex(r => r.Contains(from));
        if (row < 0)
            return rows.Count > 0 ? rows[0][0] : PanelPage.None;
        int at = Array.IndexOf(rows[row], from);
        return key switch
        {
            GameKey.Left when at > 0 => rows[row][at - 1],
            GameKey.Right when at < rows[row].Length - 1 => rows[row][at + 1],
            GameKey.Left or GameKey.Right when key == wayOut => null,
            GameKey.Left when row > 0 => rows[row - 1][^1],
            GameKey.Right when row < rows.Count - 1 => rows[row + 1][0],
            GameKey.Left or GameKey.Right => null,
            GameKey.Up when row > 0 => Below(rows[row], at, rows[row - 1]),
            GameKey.Down when row < rows.Count - 1 => Below(rows[row], at, rows[row + 1]),
            _ => from,
        };
    }

    /// <summary>The cell of another row that lies nearest, as rows of different length stand centred.</summary>
    private static int Below(int[] row, int at, int[] other) =>
        other[row.Length > 1 ? (at * (other.Length - 1) + (row.Length - 1) / 2) / (row.Length - 1) : other.Length / 2];

    private List<int[]> Rows()
    {
        int worn = Worn;
        var rows = new List<int[]>(FigureRows.Select(row => row.Where(slot => slot < worn).ToArray()).Where(row => row.Length > 0));
        rows.AddRange(Enumerable.Range(0, Worn).Where(slot => !IsAtFigure(slot)).Chunk(Columns));
        rows.AddRange(Enumerable.Range(Worn, Carried).Chunk(Columns));
        return rows;
    }

    private Box Cell(int number, int top, int shift) => new(number % Columns * Width / Columns + shift, top + number / Columns * Step, CellSize, CellSize);

    private static int OtherNumber(int slot)
    {
        int number = slot;
        foreach (var (taken, _, _) in Figure)
            number -= taken < slot ? 1 : 0;
        return number;
    }

    private static bool IsAtFigure(int slot) => Array.Exists(Figure, place => place.Slot == slot);

    private static int RowsFor(int cells) => (cells + Columns - 1) / Columns;
}
