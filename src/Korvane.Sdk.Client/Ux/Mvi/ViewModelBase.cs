namespace Korvane.Sdk.UX.Mvi;

using System.Collections;
using System.Reflection;
using Korvane.Sdk.Logging;

/// <summary>
/// What one screen shows. Bindings read its public members by path; it need not tell them of changes, as the screen's
/// controller looks for them. What changes outside of the members that are shown calls <see cref="MarkDirty"/>.
/// </summary>
public abstract class ViewModelBase
{
    private static ILog Log => MviBindingBase.Log;

    public BindingsDictionary Bindings { get; } = [];
    public ObjectWatcher Watcher { get; } = new();
    public bool IsDirty { get; private set; }

    /// <summary>An action of the player, or of a binding, by name.</summary>
    public virtual void Event(string action, object? item, MviBindingBase? sender)
    {
    }

    /// <summary>A value to show that no member holds, by name.</summary>
    public virtual object? Query(string queryName, object? item, MviBindingBase? sender) => null;

    public void MarkDirty() => IsDirty = true;

    public void CheckInternal()
    {
        // Before the check: what a handler marks has to be looked at again.
        IsDirty = false;
        Watcher.CheckInternal();
    }

    public object? GetValue(string fieldPath)
    {
        var path = new FieldPath(fieldPath);
        if (path.EndsInArray)
            return List(path)[path.IndexOfLast];
        object? value = null;
        RunActionOnField(path, (member, holder) => value = member.GetValue(holder));
        return value;
    }

    public T? GetValue<T>(string fieldPath)
    {
        Log.Debug(() => "GetValue " + fieldPath);
        var value = GetValue(fieldPath);
        Log.Debug(() => $"Got {value?.GetType().FullName} from path {fieldPath}");
        return value == null ? default : (T)value;
    }

    public void SetValue(string fieldPath, object? newValue)
    {
        var path = new FieldPath(fieldPath);
        if (path.EndsInArray)
            List(path)[path.IndexOfLast] = newValue;
        else
            RunActionOnField(path, (member, holder) => member.SetValue(holder, newValue));
    }

    /// <summary>Writes a value that the player edited on the screen, and tells the others that show it at once.</summary>
    public void ChangeValue(string fieldPath, object? newValue)
    {
        var old = GetValue(fieldPath);
        SetValue(fieldPath, newValue);
        MarkDirty();
        foreach (var binding in Subscribed(fieldPath))
        {
            binding.ChangeValue(old, newValue);
            if (newValue is null or not ValueType)
                binding.BindChildren(fieldPath, newValue);
        }
    }

    public void FieldAction<T>(string fieldPath, Func<T?, T?> action)
    {
        T? old = GetValue<T>(fieldPath), changed = action(old);
        SetValue(fieldPath, changed);
        foreach (var binding in Subscribed(fieldPath))
            binding.ChangeValue(old, changed);
    }

    public void Subscribe(string fieldPath, MviBindingBase binding) => Bindings.Add(fieldPath, binding);
    public void Unsubscribe(MviBindingBase binding) => Bindings.RemoveAll(binding);

    private MviBindingBase[] Subscribed(string fieldPath) =>
        Bindings.TryGetValue(fieldPath, out var bindings) ? [.. bindings] : [];

    private IList List(FieldPath path)
    {
        object? list = null;
        RunActionOnField(path.Parent, (member, holder) => list = member.GetValue(holder));
        return (IList)list!;
    }

    private void RunActionOnField(FieldPath path, Action<MemberInfo, object> action)
    {
        object? current = this, holder = null;
        MemberInfo? member = null;
        foreach (var token in path)
        {
            if (FieldPath.IsIndex(token))
            {
                var index = int.Parse(token, System.Globalization.CultureInfo.InvariantCulture);
                Log.Debug(() => $"Token: {token}, field name {member?.Name}, index: {index}");
                var collection = current;
                foreach (var item in (IEnumerable)current!)
                {
                    if (index-- > 0)
                        continue;
                    (holder, current) = (collection, item);
                    break;
                }

                continue;
            }

            Log.Debug(() => $"Token: {token}, field name {member?.Name}, index: -1");
            if (current == null)
                throw new InvalidOperationException($"Nothing stands before '{token}' in the path {path}.");
            member = current.GetType().FindMember(token)
                ?? throw new InvalidOperationException($"Member {token} not found from object {current.GetType()}");
            holder = current;
            current = member.GetValue(holder);
        }

        if (member == null || holder == null)
            throw new InvalidOperationException($"The path '{path}' names no member.");
        if (member.ReflectedType != holder.GetType())
            Log.Warn(() => $"Got invalid reflected type {member.ReflectedType?.FullName}, expected {holder.GetType().FullName}");
        action(member, holder);
    }
}
