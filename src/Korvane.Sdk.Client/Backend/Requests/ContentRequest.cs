namespace Korvane.Sdk.ModelFramework;

/// <summary>A caller's wish for content or for discoverable records.</summary>
public sealed class ContentRequest
{
    public required string Path { get; init; }

    /// <summary>The content's definition type, or the type of the records.</summary>
    public required string Type { get; init; }

    /// <summary>Takes the result. None once the caller has lost interest.</summary>
    public Action<object?>? Callback { get; set; }
}
