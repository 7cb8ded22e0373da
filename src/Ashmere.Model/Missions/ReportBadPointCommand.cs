namespace Ashmere.Model;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Reports a point of the map where nothing should be.</summary>
public sealed class ReportBadPointCommand : ModelCommand, IReadOnlyModelCommand
{
    public string? PlaceID;
    public FixedPoint Lon;
    public FixedPoint Lat;

    /// <summary>The name of the reason.</summary>
    public string? Type;

    /// <summary>What the player wrote.</summary>
    public string? ReasonDetails;

    /// <summary>With the next field: the answer of the service that the point came from.</summary>
    public bool GoogleCallbackSuccess;

    public string? GoogleResponse;

    public override void Execute(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("Badplace_id", PlaceID);
        analytics.RecordField("locationLongitude", Lon.Value);
        analytics.RecordField("locationLatitude", Lat.Value);
        analytics.RecordField("ReportType", Type);
        analytics.RecordField("ReportDetails", ReasonDetails);
        analytics.RecordField("GoogleCallbackSuccess", GoogleCallbackSuccess);
        analytics.RecordField("GoogleResponse", GoogleResponse);
    }
}
