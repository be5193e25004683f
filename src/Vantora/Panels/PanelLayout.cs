using Vantora.Core;

namespace Vantora.Panels;

internal enum PanelSide
{
    Left,
    Right,
}

/// <summary>Where the parts of a panel are. What is painted and what is pressed read the same places.</summary>
internal readonly record struct PanelLayout
{
    private const int UsualWidth = 176;
    private const int Edge = 2;
    private const int HeaderHeight = 50, TitleTop = 53, TitleHeight = 25, ContentTop = 80;
    private const int MoneyHeight = 14, BelowContent = 16;

    /// <summary>Four tabs or fewer are a little wider.</summary>
    private const int MostWideTabs = 4, WiderBy = 5;

    private readonly int _tabCount;

    public PanelLayout(int canvasWidth, int canvasHeight, PanelSide side, int tabCount)
    {
        int width = WidthIn(canvasWidth);
        _tabCount = tabCount;
        Frame = new Box(side == PanelSide.Left ? 0 : canvasWidth - width, 0, width, canvasHeight);
    }

    public Box Frame { get; }

    public Box Header => new(Frame.X, 0, Frame.Width - Edge, HeaderHeight);
    public Box Title => new(Frame.X, TitleTop, Frame.Width - Edge, TitleHeight);
    public Box Content => new(Frame.X + Edge, ContentTop, Frame.Width - 2 * Edge, Math.Max(0, Frame.Height - ContentTop - BelowContent));
    public Box Money => new(Frame.X + 1, Frame.Height - MoneyHeight - 1, Frame.Width - 2, MoneyHeight);

    /// <summary>The small arrows at the ends of a title, which lead to the tabs beside this one.</summary>
    public Box PreviousTab => new(Frame.X + Edge, TitleTop, 24, TitleHeight);
    public Box NextTab => new(Frame.Right - 2 * Edge - 24, TitleTop, 24, TitleHeight);

    /// <summary>The cross that closes a panel without the grid of shortcuts.</summary>
    public Box Cross => new(Frame.X + Frame.Width - 20, 3, 18, 18);

    private int TabWidth => Frame.Width / 5 - 1 + (_tabCount <= MostWideTabs ? WiderBy : 0);

    public Box Tab(int index) => new(Content.X + Content.Width / 2 - _tabCount * TabWidth / 2 + index * TabWidth, TitleTop, TabWidth - 1, TitleHeight);

    public static int WidthIn(int canvasWidth) => Math.Min(UsualWidth, canvasWidth);

    /// <summary>Two panels stand side by side, or one and the grid of shortcuts.</summary>
    public static bool HasRoomForTwo(int canvasWidth) => 2 * UsualWidth < canvasWidth;
}
