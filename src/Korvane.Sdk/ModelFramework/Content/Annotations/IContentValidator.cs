namespace Korvane.Sdk.ModelFramework.Content.Annotations;

public interface IContentValidator
{
    /// <summary>Why the value is not acceptable, or null when it is.</summary>
    string? Validate(object? value);
}
