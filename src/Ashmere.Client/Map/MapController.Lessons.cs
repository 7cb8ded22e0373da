namespace Ashmere.Map;

using Ashmere.Map.Data;
using Korvane.Sdk.Audio;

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
        UnfoldMap();
        _mapMarkerManager.PlayFirstRevealAnimation();
    }

    /// <summary>Whoever has just rescued somebody may learn where to bring him.</summary>
    private void TryTriggerSafehouseTutorials()
    {
        if (!SocialHelpers.AreSharedRegionsEnabled(Player, Ged.Instance) || Player.IsVisitingRallyFlag() || !AreRegionsLoaded()
            || Player.LastCombatResults is not { Rescuees.Length: > 0 } results || !MissionSubtype.IsRescue(results.MissionSubtypeId))
            return;
        var near = _mapMarkerManager.MapMarkers.Values.OfType<MapMarkerSafehouse>().LastOrDefault(house => house.IsInActivePlayerInteractionRange(0));
        StoryManager.Instance.Event(near == null ? GameEvent.SafehouseTutorialConditionsMet : GameEvent.SafehouseReachableTutorial, near);
    }

    private void TryTriggerTalentTutorial()
    {
        var weapon = Ged.Instance.GetConfig<string>("Talents.TutorialRequiredWeapon");
        var story = StoryManager.Instance;
        if (!story.HasOngoingTutorial() && PopupManager.Instance.GetOpenPopupCount() == 0 && Player.Level >= Ged.Instance.GetConfig<int>("Talents.RequiredLevel")
            && Player.GetItem(weapon) != null && Player.UnlockedWeaponTalents.GetValueOrDefault(weapon) < 1 && story.GetAvailableTutorialTalentTokenId() != "")
            story.Event(GameEvent.TalentTutorialConditionsMet, null);
    }
}
