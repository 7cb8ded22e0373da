namespace Korvane.Sdk.Analytics.Callback;

/// <summary>Decides when the backend is asked for a value that it computes about the player.</summary>
public interface IAnalyticsValueManager
{
    /// <summary>Plans a query soon. False once the time for queries is over.</summary>
    bool ScheduleQuery();

    /// <summary>Whether a query is due. True plans the one after it.</summary>
    bool ShouldQuery();
}
