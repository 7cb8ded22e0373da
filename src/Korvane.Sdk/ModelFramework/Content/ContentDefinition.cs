namespace Korvane.Sdk.ModelFramework;

/// <summary>One kind of read-only data that designers publish through the backend.</summary>
public sealed class ContentDefinition
{
    /// <summary>The key under which content of this kind is requested.</summary>
    public string Type { get; set; } = null!;

    public ContentLoad Load { get; set; }

    /// <summary>The most items that one load may return; 0 means no limit.</summary>
    public int MaxCount { get; set; }

    /// <summary>Whether the same bytes give the same object whatever the path.</summary>
    public bool Shareable { get; set; }

    public Func<byte[], IContentManager, object> Deserialize { get; set; } = (data, _) => data;

    /// <summary>Content that must be loaded before this one.</summary>
    public ContentDependency[] Dependencies { get; set; } = [];

    public ContentDependency CreateDependency(string path) => new() { Definition = this, Path = path };
}

public enum ContentLoad
{
    Client = 0,
    Server = 1,
}
