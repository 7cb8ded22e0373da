namespace Ashmere.Model.Map;

/// <summary>Where a published set of map regions lies.</summary>
public sealed class MapDatasetManifest
{
    public string? BatchId { get; set; }

    /// <summary>"Completed" for a set that can be used.</summary>
    public string? Status { get; set; }

    public string? Scope { get; set; }

    public int Containers { get; set; }

    /// <summary>The address of a container, from the batch id {0}, the container's index {1} and the cell's token {2}.</summary>
    public string? UrlTemplate { get; set; }

    public long CompletedTimestamp { get; set; }

    public override string ToString() => $"batch id {BatchId}, {Containers} containers, url template {UrlTemplate}";
}
