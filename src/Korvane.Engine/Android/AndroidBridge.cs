namespace Korvane.Engine;

/// <summary>
/// The way to Android classes. Where there is no Android, the game registers what stands in for the classes it calls, so
/// that its code is the same everywhere.
/// </summary>
public sealed class AndroidBridge : WorldService
{
    private readonly Dictionary<string, Func<object?[], IAndroidObject>> _classes = [];

    /// <summary>The running activity.</summary>
    public IAndroidObject? Activity { get; set; }

    /// <summary>Answers for a class from now on.</summary>
    public void Register(string className, Func<object?[], IAndroidObject> create) => _classes[className] = create;

    /// <summary>A new object of a class, or the one that its "getInstance" gives.</summary>
    public IAndroidObject Create(string className, params object?[] arguments) =>
        _classes.TryGetValue(className, out var create)
            ? create(arguments)
            : throw new NotSupportedException($"Nothing here answers for the class {className}.");
}
