namespace Ashmere.Map;

using Ashmere.States;

// What helps new players to find their way.
public sealed partial class MapController
{
    private const double SecondsToFindStory = 3;
    private const float SecondsBeforeLamp = 1.2f, SecondsToSeeLamp = 3;

    /// <summary>Not while something else has the player's eyes.</summary>
    public bool CanTrySuggestMission() =>
        GameFeatureManager.Instance.IsEnabled(GameFeature.SuggestMission, true) && MapInteractive && PopupManager.Instance.GetOpenPopupCount() == 0
        && !(Player.IsFreeRoaming && Player.IsFreeRoamMovementAllowed(Pipeline.Time))
        && !IsMenuOpen();

    /// <summary>Turns to where the story goes on, and tells how far that is.</summary>
    public void ShowStory() => _mapMarkerManager.StartRoutine(ShowStorySoon());

    public void LookAtMapMarker(MapMarker marker, bool animate) => LookAtMapMarker(marker.GeoPosition, animate);

    public void LookAtMapMarker(GeoCoordinates markerGeoCoordinates, bool animate)
    {
        _mapCamera.SetHeadingMode(MapHeadingMode.LookAround);
        _mapCamera.SetTargetHeading(GetHeadingTo(markerGeoCoordinates), animate);
        // The sun moves only where the whole view does.
        if (!animate)
            UpdateEnvironment();
    }

    /// <summary>From the player, in degrees from 0 to 360.</summary>
    public float GetHeadingTo(GeoCoordinates place)
    {
        var way = _mapMarkerManager.CoordinatesToWorldSpace!(place) - _mapMarkerManager.CoordinatesToWorldSpace!(_playerLocation);
        return (float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)) + 360) % 360;
    }

    private IEnumerator ShowStorySoon()
    {
        // First the player sees his lamp catch fire.
        if (_mapMarkerManager.LitLamps.Select(lamp => lamp.Get<LitLamp>()!).FirstOrDefault(lamp => lamp.PlaceId == SessionState.NewlyLitLamp) is { } lamp)
        {
            LookAtMapMarker(_mapMarkerManager.WorldSpaceToCoordinates!(lamp.Transform.Position), animate: false);
            yield return Wait.Seconds(SecondsBeforeLamp);
            SessionState.NewlyLitLamp = null;
            lamp.CatchFire();
            yield return Wait.Seconds(SecondsToSeeLamp);
        }

        (SessionState.ShowStoryOnMapEntry, SessionState.NewlyLitLamp) = (false, null);
        MapMarker? next;
        // After a mission the signs of the next one take a moment.
        for (var begin = World.Current.Clock.RealTime; (next = _mapMarkerManager.FindNextOfStory()) == null && World.Current.Clock.RealTime - begin < SecondsToFindStory;)
            yield return null;
        // Meanwhile the player may have found something else.
        if (!MapInteractive || IsDetailsViewOpen())
            yield break;
        if (next == null)
        {
            // After the last mission no sign comes any more.
            if (Player.StorylineProgress is { CurrentMission: not null })
                PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.PostNote(Localization.Instance.GetText("Storyline.OutOfSight")));
            yield break;
        }

        ShowWay(next);
    }

    /// <summary>Every chest has ammunition. Whoever has none left is led to the nearest one, unless he goes to buy some.</summary>
    private IEnumerator ShowChest()
    {
        var chest = _mapMarkerManager.NearbyMarkers
            .Where(marker => marker.MarkerType == MapMarkerType.Stash && marker.IsInteractable() && !marker.IsLocked())
            .MinBy(marker => marker.DistanceFromPlayer);
        if (chest == null)
            yield break;
        CloseMapPopups();
        // Suggestions begin anew on a free map, and would take the hand away.
        do
        {
            yield return null;
            if (StateManager.Instance.CurrentState is not MapViewState)
                yield break;
        }
        while (IsDetailsViewOpen() || !MapInteractive);

        ShowWay(chest);
        if (chest.IsInRange)
            _missionSuggestions.PointAt(chest);
    }

    /// <summary>Turns to the marker. While it is out of reach, its sign tells how far it is.</summary>
    private void ShowWay(MapMarker marker)
    {
        LookAtMapMarker(marker, animate: true);
        if (marker.IsInRange)
            return;
        ClearSelection(instant: true);
        Selection.Select(marker);
        Selection.Maximize();
        marker.IsSelected = true;
        ShowSelection();
    }
}
