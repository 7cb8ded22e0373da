namespace Ashmere.Map;

using Ashmere.Map.Data;
using Ashmere.Model.Map;
using Korvane.Sdk.Audio;
using Korvane.Sdk.UX.Globalization;
using Korvane.Sdk.UX.Input;

// A tap on a marker chooses it. Within reach its details open, further away it tells how far it is.
public sealed partial class MapController
{
    /// <summary>Slower than that, the player has time to read.</summary>
    private const float Stride = 4, StrideSeconds = 0.8f;

    /// <summary>A sign whose tip alone lies below something can still be read.</summary>
    private const float SignTip = 40;

    private MapMarkerManager _mapMarkerManager = null!;
    private (GeoCoordinates Place, double Time) _lastStride;
    private bool _cameIntoReach;

    private MapCursorState Selection => SessionState.MapSelection;

    public void InitMissionView(MapMarkerManager mapMarkerManager)
    {
        _mapMarkerManager = mapMarkerManager;
        mapMarkerManager.NearbyMarkerActions += _missionSuggestions.FindSuggestion;
    }

    /// <summary>Chooses what lies under a finger. False when nothing does.</summary>
    public bool SelectMarkerAt(System.Numerics.Vector2 pixel)
    {
        var marker = _mapMarkerManager.FindMarkerAt(pixel);
        marker?.OnClick();
        return marker != null;
    }

    /// <summary>What the player stands before.</summary>
    public void SelectNearest() => _mapMarkerManager.NearbyMarkers.FindAll(IsOpenToPlayer).MinBy(marker => marker.DistanceFromPlayer)?.OnClick();

    public bool IsMarkerAt(System.Numerics.Vector2 pixel) => IsSignAt(pixel) || _mapMarkerManager.FindMarkerAt(pixel) != null;

    /// <summary>Whether a survivor who follows the player stands there.</summary>
    public bool IsFollowerAt(System.Numerics.Vector2 pixel)
    {
        var followers = _viewRoot.RescueeManager.MapRescueeContainer.Transform.Children;
        for (var i = 0; i < followers.Count; i++)
        {
            if (_mapMarkerManager.IsFigureAt(followers[i], pixel))
                return true;
        }

        return false;
    }

    public bool IsSignAt(System.Numerics.Vector2 pixel) => _mapMarkerManager.IsSignAt(pixel);

    public void CoverSigns(System.Numerics.Vector2 lower, System.Numerics.Vector2 upper) => _mapMarkerManager.Alive()?.CoverSigns(lower, upper);

    /// <summary>Those below something that lies over the map.</summary>
    public void CoverSigns(UiRect cover)
    {
        var canvas = cover.Owner.GetAbove<Canvas>()!;
        Span<System.Numerics.Vector3> corners = stackalloc System.Numerics.Vector3[4];
        cover.WorldCorners(corners);
        CoverSigns(canvas.WorldToScreen(corners[0]), canvas.WorldToScreen(corners[2]) - new System.Numerics.Vector2(0, SignTip * canvas.ScaleFactor));
    }

    public void ShowTouch(System.Numerics.Vector2? pixel, Button3D.Button3DState state) => _mapMarkerManager.ShowTouch(pixel, state);

    public void SelectMarker(MapMarker mapMarker)
    {
        if (!MapInteractive || PlacedBuildable != null || !GameFeatureManager.Instance.IsEnabled(FeatureFor(mapMarker.MarkerType), true))
            return;
        AudioEventManager.Instance.PlayEvent(SoundOf(mapMarker.MarkerType));
        if (!Selection.IsSelected(mapMarker))
        {
            ClearSelection(instant: true);
            CloseMapPopups();
            Selection.Select(mapMarker);
        }

        s_log.Info(() => $"Clicked marker {mapMarker.MarkerId} cursorState: {Selection.GetCursorState()} playerLocation: {_playerLocation} inRange: {mapMarker.IsInRange}");
        if (!Selection.IsMaximized())
        {
            mapMarker.IsSelected = true;
            Selection.Maximize();
            ShowSelection();
            if (mapMarker.IsInRange)
                ActivateMarker(mapMarker);
        }

        if (!mapMarker.IsInRange && mapMarker is MapMissionMarker { MissionPoint: not null } mission)
            TellWhyNot(mission);
    }

    /// <summary>Opens what there is to know about it.</summary>
    public void ActivateMarker(MapMarker mapMarker)
    {
        Selection.Select(mapMarker);
        Selection.Maximize();
        ShowSelection();
        StoryManager.Instance.Event(GameEvent.ShowMarkerDetails, mapMarker);
        if (mapMarker is MapMarkerSafehouse house)
            ShowSafehouse(house);
        if (mapMarker is not MapMissionMarker mission)
            return;
        switch (mission.MissionPoint.GetEffectiveUnwrappedMissionType(Ged.Instance, Player, Pipeline.Time))
        {
            case MissionType.Stash:
                OpenStash(mission.MissionPoint, mission);
                break;
            case MissionType.Bait when !GameFeatureManager.Instance.IsEnabled(mission.MissionPoint.MissionSubtype.PlayRequirement, true):
                TellLocked(mission.MissionPoint);
                MinimizeSelection();
                break;
            case MissionType.Bait when mission is MapMarkerBait bait:
                ShowBait(bait);
                break;
            case MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase:
                ShowRaiders(mission);
                break;
            default:
                ShowEncounter(mission);
                break;
        }
    }

    public void OnMarkerCameIntoReach() => _cameIntoReach = true;

    /// <summary>Whoever chose something far away and went there wants to see it. Whoever runs past is on the way to something else.</summary>
    public void ShowWhatCameIntoReach()
    {
        var now = World.Current.Clock.Time;
        if (_playerLocation.DistanceTo(_lastStride.Place) > Stride)
            _lastStride = (_playerLocation, now);
        if (!_cameIntoReach || now - _lastStride.Time < StrideSeconds)
            return;
        _cameIntoReach = false;
        if (!Selection.IsMaximized() || IsDetailsViewOpen() || !States.MapState.MasterMapState
            || !_mapMarkerManager.TryGetMarker(Selection.GetTargetId(), out var marker) || !marker.IsInActivePlayerInteractionRange(0)
            // After a mission of the story one may stand there that isn't due yet.
            || marker.IsLocked())
            return;
        PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed.Clear();
        ActivateMarker(marker);
    }

    private void TellWhyNot(MapMissionMarker marker)
    {
        var point = marker.MissionPoint;
        if (point.IsRevealed() && GameFeatureManager.Instance.IsEnabled(point.MissionSubtype.PlayRequirement, true))
        {
            TellOutOfRange(marker);
            return;
        }

        TellLocked(point);
        MinimizeSelection();
    }

    private static void TellLocked(MissionPoint point) => PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.PostFeatureLockedMessage(
        Localization.Instance.GetText($"MissionSubtype.{point.MissionSubtype.LocalizationId}"), GameFeatureManager.GetHowToUnlockText(point.MissionSubtype.PlayRequirement)));

    private void TellOutOfRange(MapMarker marker) => PopupManager.Instance.OpenHud<MessageFeedPopup>(popup =>
    {
        var point = marker.MissionPoint!;
        var tellsWho = point.Type is not (MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase)
            && (GameFeatureManager.Instance.IsEnabled(GameFeature.MissionOutOfRangeRotlingsInfo, false) || Player.GuildId != Guid.Empty);
        popup.TopFeed.PostOutOfRangeMessage(Pipeline.Time, point, GetSubtype(point), tellsWho ? GetFlavor(point) : null);
        if (marker.HUD is { } sign)
            popup.TopFeed.StandBeside([sign.Sign.Rect(), sign.Distance.Rect]);
    });

    public void ClearSelection(bool instant = false)
    {
        if (_mapMarkerManager.TryGetMarker(Selection.GetTargetId(), out var marker))
            marker.IsSelected = false;
        Selection.ClearSelection();
        ShowSelection(instant);
    }

    public void MinimizeSelection()
    {
        Selection.Minimize();
        ShowSelection();
    }

    private void ShowSelection(bool instant = false) => _viewRoot.UserSelection.Refresh(Selection, instant);

    private static string SoundOf(MapMarkerType type) => type switch
    {
        MapMarkerType.Stash or MapMarkerType.LocationAdSupplyDrop => "UI/MarkerLoot",
        MapMarkerType.Safehouse or MapMarkerType.Bait or MapMarkerType.RallyFlag => "UI/MarkerPlace",
        _ => "UI/MarkerThreat",
    };

    private static GameFeature FeatureFor(MapMarkerType type) => type switch
    {
        MapMarkerType.Stash => GameFeature.AllowStashSelect,
        MapMarkerType.Safehouse => GameFeature.AllowSafehouseSelect,
        MapMarkerType.LocationAdSupplyDrop => GameFeature.LocationAdPlayable,
        MapMarkerType.RaiderBase => GameFeature.None,
        _ => GameFeature.AllowMissionSelect,
    };
}
