namespace Vexo.Sdk;

public sealed class AnalyticsEvent
{
    public string? EventType { get; set; }

    public Dictionary<string, string>? Properties { get; set; }

    /// <summary>Per model type, the fields of each of its models that changed.</summary>
    public Dictionary<string, List<Dictionary<string, string>>>? Treemap { get; set; }
}
