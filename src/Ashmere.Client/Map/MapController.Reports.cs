namespace Ashmere.Map;

using Ashmere.States;
using Korvane.Sdk.Math;

// What the backend hears of the player's walk and of the popups on the way.
public sealed partial class MapController
{
    private readonly int _reportedMeters = Ged.Instance.GetConfig<int>("Analytics.Location.DeltaMeters");
    private GeoCoordinates _previousPlayerLocation;

    public void SubscribeToPopupAnalytics() => PopupManager.Instance.PopupOpened += ReportPopup;

    public void UnsubscribeFromPopupAnalytics() => PopupManager.Instance.PopupOpened -= ReportPopup;

    public void ReportChangedPlayerLocation()
    {
        if (_reportedMeters == 0 || !MapState.HasFinishedInitalization)
        {
            s_log.Warn(() => "Analytics location reporting threshold has value of 0, will not report. Or MapState Is not done with Initialization");
            return;
        }

        if (_previousPlayerLocation != default && _playerLocation.DistanceTo(_previousPlayerLocation) < _reportedMeters)
            return;
        _previousPlayerLocation = _playerLocation;
        if (Player.IsFreeRoaming)
            return;

        Dictionary<string, int> visible = [], interactible = [];
        foreach (var marker in _mapMarkerManager.NearbyMarkers)
        {
            if (marker.MarkerType == MapMarkerType.None)
                continue;
            var kind = marker.MissionPoint?.DerivedType.ToString() ?? marker.MarkerType.ToString();
            visible.TryAdd(kind, 0);
            interactible.TryAdd(kind, 0);
            if (Ged.Instance.Find<MissionPlacement>(kind) is not { } placement)
                continue;
            if (marker.DistanceFromPlayer <= placement.VisibilityDistance)
                visible[kind]++;
            if (marker.DistanceFromPlayer <= placement.InteractionDistance)
                interactible[kind]++;
        }

        Pipeline.ExecuteCommand(new LocationAnalyticsCommand(visible, interactible, Player));
    }

    private void ReportPopup(PopupBase popup) => Pipeline.ExecuteCommand(
        new PopupAnalyticsCommand(popup.GetPopupInfo(), DeviceHelpers.GetBatteryLevel(), (int)MathF.Round(StartupTime.StartupTimeSeconds)));
}
