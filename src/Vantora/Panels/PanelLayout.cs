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

    /// <summary>Where more tabs than five have to be, so many of them stand between the arrows.</summary>
    private const int MostTabs = 5, TabsBetweenArrows = 4;

    private readonly int _tabCount;

    /// <param name="canvasWidth">Width of the whole canvas.</param>
    /// <param name="canvasHeight">Height of the whole canvas.</param>
    /// <param name="side">The canvas's edge at which the panel stands.</param>
    /// <param name="tabCount">How many tabs there are.</param>
    /// <param name="openTab">The number of the open one, which is always in sight.</param>
    public PanelLayout(int canvasWidth, int canvasHeight, PanelSide side, int tabCount, int openTab = 0)
    {
        int width = WidthIn(canvasWidth);
        _tabCount = tabCount;
        (FirstTab, LastTab) = (0, tabCount - 1);
        if (HasMoreTabs)
        {
            FirstTab = Math.Clamp(openTab - 1, 0, tabCount - TabsBetweenArrows);
            LastTab = FirstTab + TabsBetweenArrows - 1;
        }

        Frame = new Box(side == PanelSide.Left ? 0 : canvasWidth - width, 0, width, canvasHeight);
    }

    public Box Frame { get; }

    public Box Header => new(Frame.X, 0, Frame.Width - Edge, HeaderHeight);
    public Box Title => new(Frame.X, TitleTop, Frame.Width - Edge, TitleHeight);
    public Box Content => new(Frame.X + Edge, ContentTop, Frame.Width - 2 * Edge, Math.Max(0, Frame.Height - ContentTop - BelowContent));
    public Box Money => new(Frame.X + 1, Frame.Height - MoneyHeight - 1, Frame.Width - 2, MoneyHeight);

    /// <summary>Not all tabs have room at once.</summary>
    public bool HasMoreTabs => _tabCount > MostTabs;

    /// <summary>The numbers of the tabs that are in sight.</summary>
    public int FirstTab { get; }
    public int LastTab { get; }

    /// <summary>The small arrows at the ends of a title, which lead to the tabs beside this one.</summary>
    public Box PreviousTab => new(Frame.X + Edge, TitleTop, ArrowWidth, TitleHeight);
    public Box NextTab => new(Frame.Right - 2 * Edge - ArrowWidth, TitleTop, ArrowWidth, TitleHeight);

    /// <summary>The cross that closes a panel without the grid of shortcuts.</summary>
    public Box Cross => new(Frame.X + Frame.Width - 20, 1, 18, 18);

    private int ArrowWidth => HasMoreTabs ? 17 : 24;

    private int TabWidth => Frame.Width / 5 - 1 + (_tabCount <= MostWideTabs ? WiderBy : 0);

    public Box Tab(int index) => new(Content.X + Content.Width / 2 - (LastTab - FirstTab + 1) * TabWidth / 2 + (index - FirstTab) * TabWidth, TitleTop, TabWidth - 1, TitleHeight);

    public static int WidthIn(int canvasWidth) => Math.Min(UsualWidth, canvasWidth);

    /// <summary>Two panels stand side by side, or one and the grid of shortcuts.</summary>
    public static bool HasRoomForTwo(int canvasWidth) => 2 * UsualWidth < canvasWidth;
}
