namespace Korvane.Sdk.Analytics.Model;

/// <summary>The analytics of the running command.</summary>
public interface IAnalyticsManager
{
    /// <summary>Whether the running command is reported. True again for each command.</summary>
    bool TrackAnalytics { get; set; }

    IRecordable Analytics { get; }

    IAnalyticsScope Scope { get; }

    void RegisterAnalyzable(IAnalyzable? analyzable, IRecordable? properties);
}
