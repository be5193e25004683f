using Vantora.Core;

namespace Vantora.Automation.Bosses;

/// <summary>Where everything in the list of bosses lies on a canvas of some size.</summary>
internal sealed class BossListLayout
{
    private const int MostColumns = 6, MostRows = 3;

    /// <summary>The frame's measures, in which its inner places are counted.</summary>
    private const int FrameWidth = 1609, FrameHeight = 977;

    private const int UsualCellHeight = 69, LeastCellWidth = 71, LeastCellHeight = 55;
    private const int CrossSize = 20, DetailWidth = 180, DetailHeight = 90, TravelSize = 58, BetweenDetailAndTravel = 2;

    public BossListLayout(int width, int height)
    {
        int high = height * 95 / 100, wide = high * FrameWidth / FrameHeight;
        if (width * 95 / 100 < wide)
        {
            wide = width * 95 / 100;
            high = wide * FrameHeight / FrameWidth;
        }

        Window = new Box((width - wide) / 2, (height - high) / 2, wide, high);
        Content = new Box(Window.X + wide * 41 / FrameWidth, Window.Y + high * 156 / FrameHeight, wide * 1526 / FrameWidth, high * 771 / FrameHeight);
        Cross = Box.Around(Window.X + wide * 1533 / FrameWidth, Content.Y, CrossSize, CrossSize);

        int margin = Math.Max(4, Math.Min(Content.Width, Content.Height) / 28);
        Columns = Math.Clamp((Content.Width - 2 * margin) / LeastCellWidth, 1, MostColumns);
        Rows = Math.Clamp((Content.Height - 2 * margin) / LeastCellHeight, 1, MostRows);
        CellWidth = Math.Max(1, (Content.Width - 2 * margin) / Columns);
        CellHeight = Math.Max(1, (Content.Height - 2 * margin) / Rows);
        Grid = Box.Around(Content.MiddleX, Content.MiddleY, Columns * CellWidth, Rows * CellHeight);

        Detail = new Box((width - TravelSize - BetweenDetailAndTravel - DetailWidth) / 2, (height - DetailHeight) / 2, DetailWidth, DetailHeight);
        Travel = new Box(Detail.Right + BetweenDetailAndTravel, Detail.MiddleY - TravelSize / 2, TravelSize, TravelSize);
    }

    public Box Window { get; }
    public Box Content { get; }
    public Box Cross { get; }

    /// <summary>One page of cards.</summary>
    public Box Grid { get; }
    public int Columns { get; }
    public int Rows { get; }
    public int CardsOnPage => Columns * Rows;
    public int CellWidth { get; }
    public int CellHeight { get; }

    public int LinesOnCard => CellHeight < UsualCellHeight ? 2 : 3;

    /// <summary>How much larger than usual a card is. Texts and figures on it grow along.</summary>
    public float Size => Math.Max(1, CellHeight / (float)UsualCellHeight);

    /// <summary>The middle of the dots that stand for the pages.</summary>
    public int DotsY => (Grid.Bottom + Content.Bottom) / 2;

    /// <summary>What a card says, and the button that leads to its boss.</summary>
    public Box Detail { get; }
    public Box Travel { get; }

    /// <param name="place">Counts row by row.</param>
    public Box Card(int place)
    {
        int gap = Math.Max(2, CellHeight * 6 / 140);
        return new Box(Grid.X + gap / 2 + place % Columns * CellWidth, Grid.Y + gap / 2 + place / Columns * CellHeight, CellWidth - gap, CellHeight - gap);
    }

    /// <summary>The card at a point of the page; null beside the cards.</summary>
    public int? PlaceAt(int x, int y)
    {
        int column = (x - Grid.X) / CellWidth, row = (y - Grid.Y) / CellHeight;
        return x >= Grid.X && y >= Grid.Y && column < Columns && row < Rows ? row * Columns + column : null;
    }
}
