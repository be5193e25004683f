using Vantora.Core;

namespace Vantora.Panels.Bag;

/// <summary>A long list by pages of twenty, with a row of page tabs above it.</summary>
internal sealed class Pager
{
    public const int PageSize = 20, Height = 29;
    private const int TabHeight = 21;

    private int _count;

    public int Page { get; private set; }

    public int PageCount => (_count + PageSize - 1) / PageSize;

    /// <summary>Rows on the page that is open.</summary>
    public int Rows => Math.Min(PageSize, _count - First);

    /// <summary>Position of its first row in the whole list.</summary>
    public int First => Page * PageSize;

    /// <summary>The list may have become shorter: the page that is open exists.</summary>
    public void Resize(int count)
    {
        _count = count;
        Page = Math.Clamp(Page, 0, Math.Max(0, PageCount - 1));
    }

    /// <summary>False at the first and the last page.</summary>
    public bool Turn(int step)
    {
        int page = Page + step;
        if ((uint)page >= (uint)PageCount)
            return false;
        Page = page;
        return true;
    }

    public Box Tab(int page, in Box head) => new(head.X + page * head.Width / Math.Max(1, PageCount), head.Y, head.Width / Math.Max(1, PageCount) - 1, TabHeight);

    /// <summary>Turns to the page whose tab was pressed.</summary>
    public bool Press(GameInput input, in Box head)
    {
        for (int i = 0; i < PageCount; i++)
        {
            if (!input.IsClickIn(Tab(i, head)))
                continue;
            input.ClearPointer();
            Page = i;
            return true;
        }

        return false;
    }
}
