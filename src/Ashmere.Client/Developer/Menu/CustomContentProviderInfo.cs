/*
 * Pairs a method with the object it is called on, and lets a dropdown ask it for its choices.
 */
namespace Korvane.Sdk.DebugMenu;

/// <summary>Where the choices of a dropdown come from.</summary>
public sealed class CustomContentProviderInfo
{
    public CustomContentProviderInfo(object? invokerInstance, DebugMenuOperation contentProviderMethodInfo)
    {
        // A method without a result is refused too. The type must match exactly in its arguments:
        // a Dictionary<string, string> fails, since it isn't an IDictionary<object, string>.
        if (contentProviderMethodInfo.ResultType?.IsAssignableTo(typeof(IDictionary<object, string>)) != true)
            throw new InvalidOperationException($"{contentProviderMethodInfo.DeclaringType.FullName}.{contentProviderMethodInfo.Name} is used as a data source "
                + "for a DebugMenuDropdown "
                + $"and it must return a type implementing IDictionary<object, string> instead of {contentProviderMethodInfo.ResultType?.FullName}");
        (InvokerInstance, ContentProviderMethodInfo) = (invokerInstance, contentProviderMethodInfo);
    }

    public DebugMenuOperation ContentProviderMethodInfo { get; }

    public object? InvokerInstance { get; }

    /// <summary>
    /// Calls the method anew each time, so the choices are those of the moment; a null answer is
    /// passed on.
    /// </summary>
    public IDictionary<object, string>? GetContent() => (IDictionary<object, string>?)ContentProviderMethodInfo.Invoke(InvokerInstance, []);
}
