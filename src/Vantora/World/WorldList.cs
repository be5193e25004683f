using System.Collections;
using Vantora.Core;
using Vantora.Draw;

namespace Vantora.World;

/// <summary>
/// The objects of one kind on the map. They may remove themselves or others while they are updated: nobody is skipped, and
/// an object that fails never stops the others.
/// </summary>
internal sealed class WorldList<T>(Log log) : IReadOnlyList<T>
    where T : class
{
    private readonly List<T> _items = [];
    private int _next;

    public int Count => _items.Count;

    public T this[int index] => _items[index];

    /// <summary>The object at an index that a server named, or null.</summary>
    public T? At(int index) => (uint)index < (uint)_items.Count ? _items[index] : null;

    public bool Contains(T item) => _items.Contains(item);

    public void Add(T item) => _items.Add(item);

    public void Remove(T item)
    {
        int index = _items.IndexOf(item);
        if (index < 0)
            return;
        _items.RemoveAt(index);
        if (index < _next)
            _next--;
    }

    public void Clear()
    {
        _items.Clear();
        _next = 0;
    }

    /// <summary>Calls an update for every object, in order.</summary>
    /// <param name="update">A static lambda, so that nothing is allocated.</param>
    public void UpdateAll(Action<T> update)
    {
        for (_next = 0; _next < _items.Count;)
        {
            var item = _items[_next++];
            try
            {
                update(item);
            }
            catch (Exception e)
            {
                log.Failure($"Updating a {item.GetType().Name}", e);
            }
        }

        _next = 0;
    }

    /// <summary>Paints every object, in order. One that fails is left out.</summary>
    /// <param name="g">Where to draw.</param>
    /// <param name="paint">A static lambda, so that nothing is allocated.</param>
    public void PaintAll(DrawContext g, Action<T, DrawContext> paint)
    {
        foreach (var item in _items)
        {
            try
            {
                paint(item, g);
            }
            catch (Exception e)
            {
                log.Failure($"Painting a {item.GetType().Name}", e);
            }
        }
    }

    public List<T>.Enumerator GetEnumerator() => _items.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => _items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => _items.GetEnumerator();
}
