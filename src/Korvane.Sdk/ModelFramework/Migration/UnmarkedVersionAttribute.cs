namespace Korvane.Sdk.ModelFramework.Migration;

/// <summary>
/// The form of a model that a device stored before it wrote down versions. On a backend, data without a version is as old
/// as the first migration.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UnmarkedVersionAttribute(string version) : Attribute
{
    public string Version { get; } = version;
}
