namespace Ashmere.Map;

using Ashmere.Model.Map;

/// <summary>What the map remembers while the player is elsewhere. It lasts as long as the session.</summary>
public sealed class MapSessionState
{
    /// <summary>Once: show on the map what a fight brought.</summary>
    public bool ShowReturnFromCombatActivitiesOnMap;

    /// <summary>Once: turn the camera to a mission.</summary>
    public bool SuggestMissionOnMapEntry = true;

    /// <summary>Once: turn the camera to where the story goes on.</summary>
    public bool ShowStoryOnMapEntry;

    /// <summary>The place of a lamp that the player has just lit, and hasn't seen burning on the map yet.</summary>
    public string? NewlyLitLamp;

    /// <summary>Once: warn before the first walk.</summary>
    public bool ShowInitialWarningPopup = true;

    public bool ShowWalkingReminder = true;

    public MapCursorState MapSelection { get; } = new();

    public MapHeading Heading { get; } = new();

    /// <summary>The newest complete set of map regions.</summary>
    public MapDatasetManifest? DatasetManifest;

    public MissionPointBlacklist? MissionPointBlacklist;

    /// <summary>What players built around the player; made once the game data are there.</summary>
    public SharedRegionController? SharedRegionController;

    public bool ShowPromoAfterCombat;
    public bool SocialFeatureDisabledPopupShown;
    public bool IsEnteredFromLoadingState;
    public bool LeaveRescueesExecutePending;
    public bool UpgradeSafehouseExecutePending;

    /// <summary>The regions that players share were loaded once.</summary>
    public bool SharedRegionsCached;
}
