namespace Ashmere.Model;

using Ashmere.Model.Analytics;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;

/// <summary>A place that a guild member marked, and that the others can play at for a while.</summary>
public sealed class RallyFlagModel : IAnalyzable
{
    /// <summary>Who plays here now. An id may stand here more than once.</summary>
    public List<Guid> VisitorIds = [];

    public double Latitude;
    public double Longitude;
    public string Id = "";
    public Guid OwnerId;
    public Guid GuildId;

    /// <summary>The token of the map region.</summary>
    public string RegionId = "";

    public string ItemId = "";
    public string DisplayName = "";
    public string DisplayLocality = "";
    public long RallyFlagStartedTime;
    public long RallyFlagLifeTime;

    public RallyFlagModel() { }

    public RallyFlagModel(
        double longitude, double latitude, string itemId, string flagId, Guid senderId, Guid guildId, string regionId,
        string displayName, string displayLocality, long startedTime, long lifeTime)
    {
        Longitude = longitude;
        Latitude = latitude;
        ItemId = itemId;
        Id = flagId;
        OwnerId = senderId;
        GuildId = guildId;
        RegionId = regionId;
        DisplayName = displayName;
        DisplayLocality = displayLocality;
        RallyFlagStartedTime = startedTime;
        RallyFlagLifeTime = lifeTime;
    }

    public IEmitsRecords GetAnalyticsView() => new RallyFlagModelAnalytics(this);

    public void DeleteAnalyticsView()
    {
    }

    public static string GetFullDisplayName(string flagName, string? locality) =>
        string.IsNullOrEmpty(locality) ? flagName : $"{flagName}, {locality}";

    public string GetFullDisplayName() => GetFullDisplayName(DisplayName, DisplayLocality);

    public void AddVisitor(Guid id) => VisitorIds.Add(id);

    public void RemoveVisitor(Guid id) => VisitorIds.Remove(id);

    /// <summary>Names the flag in the running command's report.</summary>
    public void Report(ModelCommandContext context)
    {
        context.AnalyticsManager.Analytics.RecordField("GuildId", GuildId);
        context.AnalyticsManager.Analytics.RecordField("RallyFlagId", Id);
    }

    /// <summary>Negative once it is over.</summary>
    public long MillisecondsLeft(long time) => RallyFlagStartedTime + RallyFlagLifeTime - time;
}
