/*
 * Fills the place of an analytics manager with tracking fixed to off, and with a recordable and a
 * scope whose methods do nothing.
 */
namespace Ashmere.Test;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.Logging;

/// <summary>Hears of commands and records nothing.</summary>
public sealed class MockAnalytics : IAnalyticsManager
{
    private static readonly ILog s_log = LogManager.GetLogger<MockAnalytics>();

    public bool TrackAnalytics
    {
        get => false;
        // The value is dropped with a warning, so a caller that sets true still reads false.
        set => s_log.Warn(() => $"Ignoring TrackAnalytics value '{value}' for MockAnalytics. Forced to false!");
    }

    public IRecordable Analytics { get; } = new MockRecordable();

    public IAnalyticsScope Scope { get; } = new MockAnalyticsScope();

    public void RegisterAnalyzable(IAnalyzable? analyzable, IRecordable? properties)
    {
    }
}
