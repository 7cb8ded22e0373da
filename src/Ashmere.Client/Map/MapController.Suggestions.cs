namespace Ashmere.Map;

// What helps new players to find their way.
public sealed partial class MapController
{
    /// <summary>Not while something else has the player's eyes.</summary>
    public bool CanTrySuggestMission() =>
        GameFeatureManager.Instance.IsEnabled(GameFeature.SuggestMission, true) && MapInteractive && PopupManager.Instance.GetOpenPopupCount() == 0
        && !(Player.IsFreeRoaming && Player.IsFreeRoamMovementAllowed(Pipeline.Time))
        && !IsMenuOpen();

    /// <summary>Whoever comes from the road of the story sees where it goes on, and how far that is.</summary>
    public void ShowStory()
    {
        var isWanted = SessionState.ShowStoryOnMapEntry;
        SessionState.ShowStoryOnMapEntry = false;
        var next = !isWanted ? null : _mapMarkerManager.NearbyMarkers
            .Where(marker => marker is MapMarkerStoryline && marker.IsInteractable() && !marker.IsLocked()).MinBy(marker => marker.DistanceFromPlayer);
        if (next == null)
            return;
        LookAtMapMarker(next, animate: true);
        if (next.IsInRange)
            return;
        ClearSelection(instant: true);
        Selection.Select(next);
        Selection.Maximize();
        next.IsSelected = true;
        ShowSelection();
    }

    public void LookAtMapMarker(MapMarker marker, bool animate) => LookAtMapMarker(marker.GeoPosition, animate);

    public void LookAtMapMarker(GeoCoordinates markerGeoCoordinates, bool animate)
    {
        var way = _mapMarkerManager.CoordinatesToWorldSpace!(markerGeoCoordinates) - _mapMarkerManager.CoordinatesToWorldSpace!(_playerLocation);
        _mapCamera.SetHeadingMode(MapHeadingMode.LookAround);
        _mapCamera.SetTargetHeading((float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)) + 360) % 360, animate);
        // The sun moves only where the whole view does.
        if (!animate)
            UpdateEnvironment();
    }
}
