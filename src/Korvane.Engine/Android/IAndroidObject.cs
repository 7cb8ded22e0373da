namespace Korvane.Engine;

/// <summary>An object on the Android side, or what stands in for it on another machine.</summary>
public interface IAndroidObject
{
    /// <summary>Calls a method by its name. Answers null for one that returns nothing.</summary>
    object? Call(string method, params object?[] arguments);
}
