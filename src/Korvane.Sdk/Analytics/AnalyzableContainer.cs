namespace Korvane.Sdk.Analytics.Model;

internal readonly record struct AnalyzableContainer(IAnalyzable Analyzable, Recordable? Properties);
