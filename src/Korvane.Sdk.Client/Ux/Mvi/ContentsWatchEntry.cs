namespace Korvane.Sdk.UX.Mvi;

using System.Collections;

/// <summary>Watches what is in a collection. Its handlers get null for both values and read the collection themselves.</summary>
public sealed class ContentsWatchEntry : WatchEntry
{
    public const string Identifier = "__iterator";

    private readonly List<object?> _lastContents = [];

    public ContentsWatchEntry(IEnumerable target)
        : base(target, Identifier, watchesMember: false) => Remember();

    public override object GetValue() => Target;

    public override void Check()
    {
        if (!HasChanged())
            return;
        Remember();
        InvokeActions(null, null);
    }

    private bool HasChanged()
    {
        // Lists are nearly all there is, and need no enumerator.
        if (Target is IList list)
        {
            if (list.Count != _lastContents.Count)
                return true;
            for (var i = 0; i < list.Count; i++)
            {
                if (!Equals(list[i], _lastContents[i]))
                    return true;
            }

            return false;
        }

        var count = 0;
        foreach (var item in (IEnumerable)Target)
        {
            if (count == _lastContents.Count || !Equals(item, _lastContents[count]))
                return true;
            count++;
        }

        return count != _lastContents.Count;
    }

    private void Remember()
    {
        _lastContents.Clear();
        foreach (var item in (IEnumerable)Target)
            _lastContents.Add(item);
    }
}
