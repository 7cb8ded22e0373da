namespace Ashmere.Model.Content;

/// <summary>Where one part of the game data comes from.</summary>
public sealed class DeserializationInfo
{
    public required string CreatedByUserName { get; init; }

    public required string CreatedByMachineName { get; init; }

    /// <summary>UTC.</summary>
    public required DateTime Timestamp { get; init; }

    /// <summary>The name under which the part was added, such as "BinaryMultipartGameDataMain".</summary>
    public required string GameDataId { get; init; }

    /// <summary>The content that the part provides, if it names one.</summary>
    public string? ContentType { get; internal set; }

    /// <summary>The content that the part's rows refer to, if it names one.</summary>
    public string? ReferredContentType { get; internal set; }

    public override string ToString() =>
        $"{GameDataId} by {CreatedByUserName} on {CreatedByMachineName} at {Timestamp} UTC";
}
