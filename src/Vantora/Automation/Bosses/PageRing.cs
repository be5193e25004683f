namespace Vantora.Automation.Bosses;

/// <summary>Pages side by side in a ring: after the last comes the first again. They are turned one by one, or pulled by the pointer.</summary>
internal sealed class PageRing
{
    /// <summary>From this near on, a page jumps to its place.</summary>
    private const int Near = 2;

    /// <summary>What is seen, counted along the ring from its first page, and where it is going.</summary>
    private int _view, _target;

    public int Count { get; private set; } = 1;
    public int Width { get; private set; } = 1;
    public int Page { get; private set; }

    private int Length => Count * Width;

    /// <summary>The page in sight stays there, if it still exists.</summary>
    public void Arrange(int count, int width)
    {
        (Count, Width) = (Math.Max(1, count), Math.Max(1, width));
        Page = Math.Clamp(Page, 0, Count - 1);
        _view = _target = Page * Width;
    }

    /// <summary>Goes the shorter way round.</summary>
    public void GoTo(int page)
    {
        Page = Wrap(page, Count);
        _target = _view + ShorterWay(Page * Width - _view);
    }

    /// <param name="way">How far the pointer went to the right.</param>
    public void Pull(int way)
    {
        if (Count > 1)
            _target = _view -= way;
    }

    /// <summary>The page that fills most of the view gets all of it. A short flick turns one page, too.</summary>
    /// <param name="way">How far the pointer went to the right since it came down.</param>
    public void LetGo(int way)
    {
        int pulled = ShorterWay(_view - Page * Width), pages = pulled / Width, rest = pulled % Width;
        if (Math.Abs(rest) > Width / 2)
            pages += Math.Sign(rest);
        if (pages == 0 && Math.Abs(way) >= Width / 5)
            pages = -Math.Sign(way);
        GoTo(Page + pages);
    }

    public void Update()
    {
        int way = 4 * (_target - _view);
        _view += (way + Math.Sign(way)) / 10;
        if (Math.Abs(_target - _view) <= Near)
            _view = _target = Page * Width;
    }

    /// <summary>How far to the right of its place a page is seen; null while it is out of sight.</summary>
    public int? ShiftOf(int page)
    {
        int shift = Wrap(page * Width - _view, Length);
        if (shift >= Width && shift > Length - Width)
            shift -= Length;
        return shift < Width ? shift : null;
    }

    private int ShorterWay(int way) => Wrap(way + Length / 2, Length) - Length / 2;

    private static int Wrap(int value, int length) => (value % length + length) % length;
}
