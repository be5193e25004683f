namespace Vantora.Desktop;

/// <summary>
/// Finds room for small rectangles in a large one. That is cut into shelves, each as wide as itself and as high
/// as the first rectangle put on it, rounded up; what is freed can be used again.
/// </summary>
internal sealed class ShelfPacker
{
    private readonly List<Shelf> _shelves;
    private readonly int _width;

    public ShelfPacker(int width, int height)
    {
        _width = width;
        _shelves = [new Shelf(0, height, width)];
    }

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        int best = -1, leastWaste = int.MaxValue;
        for (int i = 0; i < _shelves.Count; i++)
        {
            var shelf = _shelves[i];
            int waste = shelf.Height - height;
            if (waste < 0 || !shelf.HasRoom(width))
                continue;
            if (shelf.IsEmpty(_width))
                waste = RoundedUp(height) - height + height / 10 + 1; // a new shelf is worth it where the others fit badly
            if (waste < leastWaste)
                (best, leastWaste) = (i, waste);
        }

        (x, y) = (0, 0);
        if (best < 0)
            return false;
        var chosen = _shelves[best];
        if (chosen.IsEmpty(_width))
            Split(best, RoundedUp(height));
        x = chosen.Take(width);
        y = chosen.Top;
        return true;
    }

    public void Free(int x, int y, int width)
    {
        int at = _shelves.FindIndex(shelf => shelf.Top == y);
        _shelves[at].Return(x, width);
        if (!_shelves[at].IsEmpty(_width))
            return;
        MergeWithNext(at);
        if (at > 0 && _shelves[at - 1].IsEmpty(_width))
            MergeWithNext(at - 1);
    }

    private void Split(int index, int height)
    {
        var shelf = _shelves[index];
        if (height >= shelf.Height)
            return;
        _shelves.Insert(index + 1, new Shelf(shelf.Top + height, shelf.Height - height, _width));
        shelf.Height = height;
    }

    private void MergeWithNext(int index)
    {
        if (index + 1 >= _shelves.Count || !_shelves[index + 1].IsEmpty(_width))
            return;
        _shelves[index].Height += _shelves[index + 1].Height;
        _shelves.RemoveAt(index + 1);
    }

    private static int RoundedUp(int height)
    {
        int step = height < 64 ? 8 : height < 256 ? 16 : 32;
        return (height + step - 1) / step * step;
    }

    private sealed class Shelf(int top, int height, int width)
    {
        private readonly List<(int Start, int End)> _gaps = [(0, width)];

        public int Top { get; } = top;
        public int Height { get; set; } = height;

        public bool IsEmpty(int width) => _gaps.Count == 1 && _gaps[0] == (0, width);

        public bool HasRoom(int width)
        {
            foreach (var (start, end) in _gaps)
            {
                if (end - start >= width)
                    return true;
            }

            return false;
        }

        public int Take(int width)
        {
            int at = _gaps.FindIndex(gap => gap.End - gap.Start >= width);
            var (start, end) = _gaps[at];
            if (end - start == width)
                _gaps.RemoveAt(at);
            else
                _gaps[at] = (start + width, end);
            return start;
        }

        public void Return(int x, int width)
        {
            int at = _gaps.FindIndex(gap => gap.Start > x);
            if (at < 0)
                at = _gaps.Count;
            _gaps.Insert(at, (x, x + width));
            if (at + 1 < _gaps.Count && _gaps[at + 1].Start == x + width)
                Join(at);
            if (at > 0 && _gaps[at - 1].End == x)
                Join(at - 1);
        }

        private void Join(int at)
        {
            _gaps[at] = (_gaps[at].Start, _gaps[at + 1].End);
            _gaps.RemoveAt(at + 1);
        }
    }
}
