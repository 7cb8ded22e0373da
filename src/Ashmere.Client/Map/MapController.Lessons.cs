using Ashmere.UX;
using Korvane.Sdk.Audio;

namespace Ashmere.Map;

// What the first lessons ask of the map.
public sealed partial class MapController
{
    public bool HasFakeLocationLoaded() => _mapMarkerManager.HasFakeLocationLoaded();

    /// <summary>Something of the place where everybody begins is left to do.</summary>
    public bool HasFakeLocationPlayableContent() => HasFakeLocationLoaded()
        && _mapMarkerManager.MapMarkers.Values.Any(marker => marker is MapMissionMarker { IsInRange: true } mission && !mission.IsCompleted());

    /// <summary>The sign of a mission that can be played; null until it is there.</summary>
    public ITrackable? FindSign(string missionSubtype) => _mapMarkerManager.NearbyMarkers
        .Find(marker => marker is MapMissionMarker { IsInRange: true } mission && mission.MissionSubtype?.Id == missionSubtype && mission.IsInteractable())
        ?.HUD?.Owner.GetBelow<TrackableUIElement>();

    public void ActivateFarhavenMapAnimation()
    {
        AudioEventManager.Instance.PlayEvent("UI/FarhavenMap");
        _mapMarkerManager.PlayFirstRevealAnimation();
    }
}
