namespace Korvane.Sdk.DebugMenu;

/// <summary>Where a developer enters one parameter.</summary>
/// <param name="Id">The parameter's place, from 0.</param>
internal sealed record DebugInputField(SceneObject InputRootObject, int Id, DebugInputType InputType)
{
    /// <summary>Of a dropdown.</summary>
    public Type? EnumType { get; init; }

    /// <summary>Of a dropdown with choices of its own.</summary>
    public IDictionary<object, string>? CustomValues { get; init; }
}
