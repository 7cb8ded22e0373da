namespace Korvane.Sdk.UX.Mvi;

/// <summary>Makes a view model of any object. Bindings reach it by paths that begin with "Item".</summary>
public sealed class ViewModelWrapper<T>(
    T item,
    Func<string, object?, MviBindingBase?, object?>? queryProvider = null,
    Action<string, object?, MviBindingBase?>? eventProvider = null) : ViewModelBase
{
    public T Item { get; set; } = item;

    public override void Event(string action, object? item, MviBindingBase? sender) => eventProvider?.Invoke(action, item, sender);
    public override object? Query(string queryName, object? item, MviBindingBase? sender) => queryProvider?.Invoke(queryName, item, sender);
}
