namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Reports whether a film could be offered.</summary>
public sealed class VideoAdPlacementAnalyticsCommand : ModelCommand, IReadOnlyModelCommand
{
    public string PlacementId = "";
    public PlacementContentState PlacementState;

    public VideoAdPlacementAnalyticsCommand() { }

    public VideoAdPlacementAnalyticsCommand(string placementId, PlacementContentState placementState)
    {
        PlacementId = placementId;
        PlacementState = placementState;
    }

    public enum PlacementContentState
    {
        Ready = 0,
        NotAvailable = 1,
        Disabled = 2,
        Waiting = 3,
        NoFill = 4,
    }

    public override void Execute(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField(nameof(PlacementId), PlacementId);
        analytics.RecordField(nameof(PlacementState), PlacementState.ToString());
    }
}
