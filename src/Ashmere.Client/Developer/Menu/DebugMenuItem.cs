namespace Korvane.Sdk.DebugMenu;

/// <summary>A submenu, or one command in it.</summary>
public sealed class DebugMenuItem
{
    /// <summary>Null for the root.</summary>
    public DebugMenuItem? Parent { get; init; }

    public string Title { get; init; } = "";

    /// <summary>That of a submenu is the lowest below it.</summary>
    public int Priority { get; set; }

    /// <summary>Whoever has any is a submenu.</summary>
    public List<DebugMenuItem> MenuItems { get; } = [];

    public DebugMenuOperation? Method { get; init; }

    public object? Instance { get; init; }

    public bool CloseMenu { get; init; }

    public bool IsLabel { get; init; }

    public CustomContentProviderInfo? ContentProviderInfo { get; init; }

    /// <summary>The title with what the method answers, if that says anything.</summary>
    internal string Evaluate(object?[] arguments)
    {
        if (Method!.ResultType == null)
            throw new InvalidOperationException(
                $"DebugMenuLabel may not be applied on method {(Instance?.GetType() ?? Method.DeclaringType).FullName}.{Method.Name} since it is void");

        var answer = Method.Invoke(Instance, arguments)?.ToString();
        return string.IsNullOrEmpty(answer) ? Title : $"{Title}: {answer}";
    }
}
