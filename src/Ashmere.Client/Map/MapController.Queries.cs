namespace Ashmere.Map;

using Ashmere.Model.Map;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Math;

// What displays and lessons want to know of what lies around the player, and the paper map, which changes it.
public sealed partial class MapController
{
    public bool IsPlayerInGuild => Player.GuildId != Guid.Empty;

    /// <summary>Nobody can build while part of what others have built is still unknown.</summary>
    public bool AreRegionsLoaded() => !_mapMarkerManager.IsUpdatingRegions() && SessionState.SharedRegionController?.HasUnavailableRegionBrokers() != true;

    public bool HasMarkersInRange() => _mapMarkerManager.NearbyMarkers.Exists(marker => marker.IsInRange);

    public bool HasResetableMissionsInCooldown() => _mapMarkerManager.HasResetableMissionsInCooldown();

    /// <summary>Something that can be played is within reach.</summary>
    public bool HasReachableContent() => _mapMarkerManager.NearbyMarkers.Exists(marker => marker is MapMissionMarker && IsOpenToPlayer(marker));

    /// <summary>Tells where the story goes on; null while it doesn't show.</summary>
    public UiRect? FindSignOfStory() => _mapMarkerManager.NextOfStory.Alive() is { OnScreen: true, HUD: { Group.Alpha: > 0 } sign } ? sign.Sign.Rect() : null;

    /// <summary>Whether the player has yet to walk to where the story goes on.</summary>
    public bool LeadsToStory => _mapMarkerManager.Alive()?.NextOfStory.Alive() is { IsInRange: false };

    /// <summary>What lies closest of all that has a name.</summary>
    public MissionPoint? GetClosestPointOfInterest() => _mapMarkerManager.GetClosestMarkerWithLocalityName(_playerLocation)?.MissionPoint;

    public bool TryGetCurrentLocationNearestRoadName(out string roadName)
    {
        _mapMarkerManager.GetClosestMapRoadNameTo(_playerLocation, float.MaxValue, out roadName);
        return roadName.Length > 0;
    }

    /// <summary>Whom the player leads to a safehouse.</summary>
    public int GetRescueeCount() => Player.GetItemAmount(CurrencyHelpers.Rescuee);

    /// <summary>How the sun shines on the player now.</summary>
    public Quaternion GetSunQuaternion() => SolarPosition.RotationAt(_playerLocation, DateTimeExtensions.FromUnixTimeMilliseconds(Pipeline.Time));

    public void ActivateFarhavenMapReset()
    {
        if (!HasResetableMissionsInCooldown())
        {
            PopupManager.Instance.OpenHud<MessageFeedPopup>(popup => popup.TopFeed.PostFarhavenMapMessage());
            return;
        }

        UnfoldMap();
        _mapMarkerManager.FarhavenMapReset();
    }

    private static bool IsOpenToPlayer(MapMarker marker) =>
        marker.IsInRange && marker.IsInteractable() && !(marker is MapMissionMarker mission && (mission.IsLocked() || mission.IsCompleted() || mission.OutOfTries()));

    private void UnfoldMap()
    {
        AudioEventManager.Instance.PlayEvent("UI/FarhavenMap");
        _avatarAnimator?.SetTrigger("farhavenMap");
    }
}
