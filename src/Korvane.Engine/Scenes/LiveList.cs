/*
 * Items stand in order of adding, and a dictionary maps each to its index, so removal needs no
 * search. Removal leaves a null that walks pass over. Gaps are closed only while no walk is open,
 * since closing moves items to other indexes.
 */
namespace Korvane.Engine;

/// <summary>
/// A list that can grow and shrink while a frame walks over it: what is removed is skipped, what is added waits for
/// the next walk. Walking allocates nothing.
/// </summary>
public sealed class LiveList<T> where T : class
{
    private readonly List<T?> _items = [];
    private readonly Dictionary<T, int> _places = new(ReferenceEqualityComparer.Instance);
    private int _walks;
    private bool _gaps;

    public int Count => _places.Count;

    public void Add(T item)
    {
        if (_places.TryAdd(item, _items.Count))
            _items.Add(item);
    }

    public void Remove(T item)
    {
        if (!_places.Remove(item, out var place))
            return;
        _items[place] = null;
        _gaps = true;
        // With 10 items left, this closes the gaps once the list has more than 36 slots; fewer
        // wait for the next walk.
        if (_walks == 0 && _items.Count > 2 * _places.Count + 16)
            Close();
    }

    public Walk GetEnumerator()
    {
        if (_walks == 0 && _gaps)
            Close();
        _walks++;
        return new Walk(this);
    }

    private void Close()
    {
        _gaps = false;
        var to = 0;
        for (var i = 0; i < _items.Count; i++)
        {
            if (_items[i] is not { } item)
                continue;
            if (to != i)
            {
                _items[to] = item;
                _places[item] = to;
            }

            to++;
        }

        _items.RemoveRange(to, _items.Count - to);
    }

    public struct Walk : IDisposable
    {
        private readonly LiveList<T> _list;
        private readonly int _end;
        private int _at;

        internal Walk(LiveList<T> list)
        {
            _list = list;
            // The end is fixed here, so items added during the walk lie past it and are not
            // visited.
            _end = list._items.Count;
            _at = -1;
            Current = null!;
        }

        public T Current { get; private set; }

        public bool MoveNext()
        {
            while (++_at < _end)
            {
                if (_list._items[_at] is not { } item)
                    continue;
                Current = item;
                return true;
            }

            return false;
        }

        /// <summary>
        /// Must run once for each walk, as foreach sees to, even on an early break: without it the
        /// gaps would never close again.
        /// </summary>
        public readonly void Dispose() => _list._walks--;
    }
}
