namespace Korvane.Sdk.Analytics.Client;

/// <summary>Marks event types that are reported even where optional telemetry is off.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SendAlwaysAttribute : Attribute;
