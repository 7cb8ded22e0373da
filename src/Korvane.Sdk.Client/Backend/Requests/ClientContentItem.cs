namespace Korvane.Sdk.ModelFramework;

/// <summary>One item of a content reply: sent along, to be downloaded, or known from the cache by its checksum alone.</summary>
public sealed class ClientContentItem
{
    /// <summary>The content's MD5; empty when the sender gave none.</summary>
    public byte[] Checksum { get; init; } = [];

    public byte[]? Content { get; set; }

    public string? Url { get; init; }
}
