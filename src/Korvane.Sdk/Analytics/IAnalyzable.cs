namespace Korvane.Sdk.Analytics.Model;

/// <summary>A model whose changes are reported to analytics.</summary>
public interface IAnalyzable
{
    /// <summary>A new view over this model.</summary>
    IEmitsRecords GetAnalyticsView();

    /// <summary>Called when the model leaves the model manager.</summary>
    void DeleteAnalyticsView();
}
