namespace Korvane.Sdk.Cache;

using Korvane.Sdk.Core;

/// <summary>Which types of content the device keeps, and how much of each.</summary>
public sealed class ContentCacheConfiguration : AssetHolder<ContentCacheConfiguration>
{
    public List<ContentTypeConfiguration> ContentTypes { get; set; } = [];
}

public sealed class ContentTypeConfiguration
{
    public string ContentType { get; set; } = "";

    public int MaxCacheItems { get; set; }
}
