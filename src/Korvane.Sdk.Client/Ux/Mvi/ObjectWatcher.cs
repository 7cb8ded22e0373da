namespace Korvane.Sdk.UX.Mvi;

using System.Collections;

/// <summary>
/// Finds out what changed in the objects that a screen shows, by looking. The data need not tell anybody of its changes.
/// </summary>
public sealed class ObjectWatcher
{
    private static WatchEntry[] s_entriesCopy = [];
    private static Action[] s_callbacksCopy = [];

    // By identity: equal records are different rows of a screen, and change what makes them equal.
    private readonly TwoLevelDictionary<string, object, WatchEntry> _entries = new(ReferenceEqualityComparer.Instance);
    private readonly HashSet<Action> _callbacks = [];

    public int WatchCount => _entries.AllItems.Count;
    public int WatcherCallbackCount => _entries.AllItems.Sum(e => e.ListenerCount);
    public int CheckCallbackCount => _callbacks.Count;

    /// <summary>Tells the handler of each change of the member from now on; answers its value.</summary>
    public object? Watch(object target, string fieldName, IValueChangeHandler handler)
    {
        ArgumentNullException.ThrowIfNull(target);
        var entry = GetWatchEntry(target, fieldName, create: true)!;
        entry.AddListener(handler);
        return entry.CurrentValue;
    }

    public void Unwatch(object target, string fieldName, IValueChangeHandler handler)
    {
        ArgumentNullException.ThrowIfNull(target);
        Remove(GetWatchEntry(target, fieldName, create: false), handler);
    }

    /// <summary>Tells the handler whenever the collection holds something else.</summary>
    public object? WatchContents(IEnumerable target, IValueChangeHandler handler)
    {
        ArgumentNullException.ThrowIfNull(target);
        var entry = GetContentsWatchEntry(target, ContentsWatchEntry.Identifier, create: true)!;
        entry.AddListener(handler);
        return entry.CurrentValue;
    }

    public void UnwatchContents(IEnumerable target, IValueChangeHandler handler)
    {
        ArgumentNullException.ThrowIfNull(target);
        Remove(GetContentsWatchEntry(target, ContentsWatchEntry.Identifier, create: false), handler);
    }

    public WatchEntry? GetWatchEntry(object target, string? fieldName, bool create)
    {
        fieldName ??= "(null)";
        var entry = _entries.Get(fieldName, target);
        if (entry == null && create)
            _entries.Add(fieldName, target, entry = new WatchEntry(target, fieldName));
        return entry;
    }

    public ContentsWatchEntry? GetContentsWatchEntry(IEnumerable target, string fieldName, bool create)
    {
        var entry = _entries.Get(ContentsWatchEntry.Identifier, target);
        if (entry == null && create)
            _entries.Add(ContentsWatchEntry.Identifier, target, entry = new ContentsWatchEntry(target));
        return (ContentsWatchEntry?)entry;
    }

    public void RemoveEntry(WatchEntry entry) => _entries.Remove(entry.FieldName, entry.Target);

    /// <summary>Calls this at every check, for what can only be found out by asking.</summary>
    public void AddCheckCallback(Action callback)
    {
        ArgumentNullException.ThrowIfNull(callback);
        _callbacks.Add(callback);
    }

    public void RemoveCheckCallback(Action callback)
    {
        ArgumentNullException.ThrowIfNull(callback);
        _callbacks.Remove(callback);
    }

    /// <summary>Like <see cref="CheckInternal"/>, and may be called while another check runs.</summary>
    public void Check()
    {
        WatchEntry[] entries = [.. _entries.AllItems];
        Action[] callbacks = [.. _callbacks];
        Check(entries, entries.Length, callbacks, callbacks.Length);
    }

    /// <summary>Looks at every watched member and tells of the changes. Allocates nothing while there are none.</summary>
    public void CheckInternal()
    {
        int entries = Copy(_entries.AllItems, ref s_entriesCopy), callbacks = Copy(_callbacks, ref s_callbacksCopy);
        Check(s_entriesCopy, entries, s_callbacksCopy, callbacks);
        Array.Clear(s_entriesCopy, 0, entries);
        Array.Clear(s_callbacksCopy, 0, callbacks);
    }

    private static int Copy<T>(HashSet<T> from, ref T[] to)
    {
        if (to.Length < from.Count)
            to = new T[System.Math.Max(from.Count, to.Length * 2)];
        from.CopyTo(to);
        return from.Count;
    }

    private static void Check(WatchEntry[] entries, int entryCount, Action[] callbacks, int callbackCount)
    {
        for (var i = 0; i < entryCount; i++)
            entries[i].Check();
        for (var i = 0; i < callbackCount; i++)
            callbacks[i]();
    }

    private void Remove(WatchEntry? entry, IValueChangeHandler handler)
    {
        if (entry == null)
            return;
        entry.RemoveListener(handler);
        if (entry.ListenerCount == 0)
            RemoveEntry(entry);
    }
}
