namespace Korvane.Sdk.UX.Mvi;

/// <summary>Values under two keys, and all of them at once.</summary>
public sealed class TwoLevelDictionary<TKey1, TKey2, TValue>(IEqualityComparer<TKey2>? secondKeys = null)
    where TKey1 : notnull
    where TKey2 : notnull
{
    private readonly Dictionary<TKey1, Dictionary<TKey2, TValue>> _values = [];

    public HashSet<TValue> AllItems { get; } = [];

    public TValue? Get(TKey1 key1, TKey2 key2) =>
        _values.TryGetValue(key1, out var inner) && inner.TryGetValue(key2, out var value) ? value : default;

    public void Add(TKey1 key1, TKey2 key2, TValue value)
    {
        if (!_values.TryGetValue(key1, out var inner))
            _values.Add(key1, inner = new(secondKeys));
        if (inner.TryGetValue(key2, out var replaced))
            AllItems.Remove(replaced);
        AllItems.Add(value);
        inner[key2] = value;
    }

    public void Remove(TKey1 key1, TKey2 key2)
    {
        if (!_values.TryGetValue(key1, out var inner) || !inner.Remove(key2, out var value))
            return;
        AllItems.Remove(value);
        if (inner.Count == 0)
            _values.Remove(key1);
    }
}
