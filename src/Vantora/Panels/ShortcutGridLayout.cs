using Vantora.Core;

namespace Vantora.Panels;

/// <summary>Where the grid of shortcuts has its buttons: four large ones at the top, signs that scroll, three at the bottom.</summary>
internal readonly record struct ShortcutGridLayout(int CanvasWidth, int CanvasHeight)
{
    public const int Columns = 3;

    private const int Gap = 16, ButtonSize = 40, TopOfCells = 66, Edge = 20;

    private int Width => PanelLayout.WidthIn(CanvasWidth);

    public Box Frame => new(CanvasWidth - Width, 0, Width, CanvasHeight);
    public Box TopBar => new(Frame.X, 14, Width, 35);

    /// <summary>The part that scrolls.</summary>
    public Box Cells => new(Frame.X + Edge, TopOfCells, Width - 2 * Edge, Math.Max(0, CanvasHeight - 111));

    public int CellSize => (Width - 72) / Columns;
    public int CellStep => CellSize + Gap;

    /// <summary>The scroll bar right of the cells.</summary>
    public Box Track => new(Frame.Right - 15, TopOfCells, 5, Cells.Height);

    public Box TopButton(int index) => Box.Around(Frame.X + Width / 8 + index * (Width / 4), 31, ButtonSize, ButtonSize);

    /// <summary>The last one of them closes everything.</summary>
    public Box Cross => TopButton(3);

    public Box BottomButton(int index) => Box.Around(Frame.X + Width / 6 + index * (Width / 3), CanvasHeight - 25, ButtonSize, ButtonSize);

    /// <summary>How much there is to scroll through: the captions reach a little below their cells.</summary>
    public int HeightOf(int cells) => (cells + Columns - 1) / Columns * CellStep - Gap + 4;

    /// <summary>A cell as it stands while nothing is scrolled.</summary>
    public Box Cell(int index) => new(Cells.X + index % Columns * CellStep, Cells.Y + index / Columns * CellStep, CellSize, CellSize);
}
