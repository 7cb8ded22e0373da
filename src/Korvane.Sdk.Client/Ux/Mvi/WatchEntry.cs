namespace Korvane.Sdk.UX.Mvi;

using System.Reflection;

/// <summary>One watched member of one object, and who wants to hear of its changes.</summary>
public class WatchEntry
{
    private static readonly TwoLevelDictionary<string, object, WatchedMember> s_members = new();
    private readonly WatchedMember.Cell? _cell;
    private readonly WatchedMember? _member;

    // Nearly every member has a single handler, which then needs no set.
    private IValueChangeHandler? _first;
    private HashSet<IValueChangeHandler>? _others;

    public WatchEntry(object target, string fieldName)
        : this(target, fieldName, watchesMember: true)
    {
    }

    private protected WatchEntry(object target, string fieldName, bool watchesMember)
    {
        ArgumentNullException.ThrowIfNull(target);
        ArgumentNullException.ThrowIfNull(fieldName);
        Target = target;
        FieldName = fieldName;
        if (!watchesMember)
            return;
        _member = FindMember(target.GetType(), fieldName);
        _cell = _member.Remember(target);
    }

    public object Target { get; }
    public string FieldName { get; }
    public object? CurrentValue => _cell?.Value;
    public string TargetType => Target.GetType().FullName ?? "(null)";
    public int ListenerCount => (_first == null ? 0 : 1) + (_others?.Count ?? 0);

    public virtual object? GetValue() => _member!.Info.GetValue(Target);

    public virtual void Check()
    {
        if (!_cell!.Differs(Target, out var now))
            return;
        InvokeActions(_cell.Value, now);
        // Only now: a change that a handler failed on is told again at the next check.
        _cell.Value = now;
    }

    public void AddListener(IValueChangeHandler handler)
    {
        if (_first == null)
            _first = handler;
        else if (_first != handler)
            (_others ??= []).Add(handler);
    }

    public void RemoveListener(IValueChangeHandler handler)
    {
        if (_first == handler)
            _first = null;
        else
            _others?.Remove(handler);
    }

    public void InvokeActions(object? lastValue, object? newValue)
    {
        try
        {
            if (_first is { IsDestroyed: false } first)
                first.ChangeValue(lastValue, newValue);
            if (_others is not { Count: > 0 })
                return;
            // Handlers may come and go while they are told.
            foreach (var handler in _others.ToArray())
            {
                if (!handler.IsDestroyed)
                    handler.ChangeValue(lastValue, newValue);
            }
        }
        catch (Exception error)
        {
            throw new Exception(
                $"Failed to change value for TargetType: '{TargetType}', FieldName: '{FieldName}', lastValue: '{lastValue}', newValue: '{newValue}'", error);
        }
    }

    private static WatchedMember FindMember(Type type, string name)
    {
        if (s_members.Get(name, type) is { } known)
            return known;
        var info = type.FindMember(name)
            ?? throw new InvalidOperationException($"Member {name} not found from object {type}");
        var member = WatchedMember.Create(type, info);
        s_members.Add(name, type, member);
        return member;
    }
}
