namespace Korvane.Sdk.Cache;

/// <summary>An entry of a cache's index. The index file holds the members in this order.</summary>
internal sealed class CacheFile
{
    public string? Id;

    public string? Url;

    public byte[] Checksum = [];
}
