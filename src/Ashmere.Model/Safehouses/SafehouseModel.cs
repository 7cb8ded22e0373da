namespace Ashmere.Model;

using Ashmere.Model.Analytics;
using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;

/// <summary>A house on the map to which everybody nearby may bring survivors.</summary>
public sealed partial class SafehouseModel : IAnalyzable
{
    public double Latitude;
    public double Longitude;

    /// <summary>Unique in its region. Null until the region has taken the safehouse in.</summary>
    public string? Id;

    /// <summary>Its kind: the token that it was built from.</summary>
    public string ItemId = null!;

    /// <summary>The founder's player id.</summary>
    public string OwnerId = null!;

    /// <summary>When the present level began; 0 for a house from before houses were evacuated.</summary>
    public long EvacuationStartedTime;

    public int RescueeCount;
    public int RescueeCountAtCurrentLevel;
    public int Level;

    /// <summary>Kept for old saves.</summary>
    public string? Location;

    /// <summary>Those who brought the most, the best first.</summary>
    public OrderedFixedSizeList<SafehouseContributor> Contributors = [];

    public SafehouseModel() { }

    /// <param name="safehouseUpgrade">Not needed.</param>
    public SafehouseModel(
        double longitude, double latitude, Guid senderId, string itemId, string? safehouseId, long evacuationStartedTime,
        SafehouseUpgrade? safehouseUpgrade)
    {
        Longitude = longitude;
        Latitude = latitude;
        OwnerId = senderId.ToString();
        ItemId = itemId;
        Id = safehouseId;
        EvacuationStartedTime = evacuationStartedTime;
        Level = 1;
    }

    public IEmitsRecords GetAnalyticsView() => new SafehouseModelAnalytics(this);

    public void DeleteAnalyticsView() { }

    /// <summary>When it closes unless it has grown by then; never for one of a level without rules.</summary>
    public long GetEvacuationEnd(Ged ged) =>
        EvacuationStartedTime >= 1 && LeaveRescueesCommand.FindDefinition(ged, Level) is { } definition
            ? EvacuationStartedTime + definition.EvacuationMinutes * TimeSpan.MillisecondsPerMinute : long.MaxValue;

    /// <summary>Rises to the next level, and to no other.</summary>
    public bool Upgrade(SafehouseUpgrade safehouseDefinition, long time)
    {
        if (!int.TryParse(safehouseDefinition.Id, out var level) || level != Level + 1)
            return false;
        RescueeCountAtCurrentLevel = 0;
        Level = level;
        // Whoever's clock is late doesn't shorten its time.
        EvacuationStartedTime = long.Max(EvacuationStartedTime, time);
        return true;
    }
}
