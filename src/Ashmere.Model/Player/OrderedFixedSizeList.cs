namespace Ashmere.Model;

using System.Collections.ObjectModel;

/// <summary>
/// The first 50 elements by their own order. The list is sorted when an element comes in, also one read from a save,
/// but not when an element changes.
/// </summary>
public sealed class OrderedFixedSizeList<T> : Collection<T> where T : IComparable<T>
{
    private const int MaxSize = 50;

    protected override void InsertItem(int index, T item)
    {
        if (index != Count)
            throw new NotSupportedException();
        if (Count == MaxSize && item.CompareTo(this[^1]) > 0)
            return;

        base.InsertItem(index, item);
        ((List<T>)Items).StableSort((left, right) => left.CompareTo(right));
        while (Count > MaxSize)
            RemoveAt(Count - 1);
    }

    protected override void SetItem(int index, T item) => throw new NotSupportedException();
}
