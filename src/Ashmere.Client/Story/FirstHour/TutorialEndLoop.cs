namespace Ashmere.StoryEngine;

using Ashmere.Map;
using Ashmere.States;

/// <summary>
/// Asks where the player lives. Who keeps that to himself goes on around a ring of places, each with new missions, and is
/// asked again whenever one of them is done.
/// </summary>
public sealed class TutorialEndLoop : MapChapter
{
    private const string Ring = StoryManager.FTUEPermissionDeniedFakeLocationCategory;

    private bool _waitForMapRefresh, _updateMapView = true, _canLeaveFakeLocation = true, _showBottomNavigationBar = true;

    private static LocationService Locations => Story.GlobalState!.LocationService;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.MasterTopHudUI or GameFeature.MasterNavigationUI => _showBottomNavigationBar,
        GameFeature.MapUpdates => _updateMapView,
        // Nothing of what the menu beside the player offers exists here.
        GameFeature.NavigateToChat or GameFeature.NavigateToShop or GameFeature.NavigateToConsumablesInventory or GameFeature.ReportLocation or GameFeature.AvatarContextMenu
            or GameFeature.FarhavenButtonActive or GameFeature.BuildingFlatteningActive or GameFeature.MissionLevelVisible => false,
        _ => !LessonGuide.IsOnlyInTown(feature) && IsUnlocked(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature == RiggedFeature.TriggerMapMarkerRefresh && _waitForMapRefresh ? true : null;

    public override void Event(GameEvent e, object? parameters)
    {
        base.Event(e, parameters);
        switch (e)
        {
            // Whoever looks at his cards first has heard where it goes on, and the hand stays.
            case GameEvent.PopupOpened when parameters is INavigatedPage and not QuestPopup:
                StopTalking();
                break;
            case GameEvent.ForceMarkerRefresh:
                _waitForMapRefresh = false;
                break;
            case GameEvent.OnLocationPermissionApproved when PermissionPopupHelper.IsOpen:
                PermissionPopupHelper.TryUpdatePopUpState(PermissionPopupHelper.State.CheckingLocationPage);
                Locations.RestartLocationService(askSettingsChangeIfAvailable: false);
                break;
            case GameEvent.OnLocationPermissionDenied:
                _canLeaveFakeLocation = false;
                break;
            case GameEvent.OnUnableToFetchLocation:
                PermissionPopupHelper.Open(Locations, new FirstTimeLocationAnalyticsEvents(), LocationEvent.LOCATION_UNKNOWN, PermissionPopupHelper.State.UnableToLocatePage);
                break;
        }
    }

    protected override IEnumerator Script()
    {
        (_showBottomNavigationBar, _updateMapView, _canLeaveFakeLocation, _waitForMapRefresh) = (true, true, true, false);
        yield return UntilMapIsInteractive();
        StopPointing();
        StopTalking();
        List<FakeLocation> ring = [.. Ged.Instance.Where<FakeLocation>(place => place.Category == Ring)];
        while (!Story.ShouldHaveAccessToDeviceLocation())
        {
            while (!Story.MapController!.HasFakeLocationLoaded())
                yield return null;
            var next = GetFakeLocationIndex(ring);
            if (!IsSomethingLeft())
            {
                yield return AskForLocation(next);
                if (Story.ShouldHaveAccessToDeviceLocation())
                    break;
                yield return Travel(ring, next);
            }

            Execute(new ReportLocationPermissionStepCommand(LocationPermissionLoopEvents.LocationPermissionMapScene));
            yield return UntilMapIsInteractive();
            // Whoever has second thoughts sees what leads home.
            Say("FTUE.Location_Permission_101.AnotherTown");
            while (IsSomethingLeft() || !IsMapInteractive())
                yield return null;
            StopTalking();
        }

        yield return CloseLoop();
    }

    /// <summary>That of the place after the one where the player is.</summary>
    private static int GetFakeLocationIndex(List<FakeLocation> ring) => ring.FindIndex(place => place.Id == Player.CurrentlyVisitedFakeLocationId) + 1;

    private static bool IsCurrentFakeLocationPartOfEndLoop() =>
        Player.CurrentlyVisitedFakeLocationId is { Length: > 0 } id && Ged.Instance.Find<FakeLocation>(id)?.Category == Ring;

    private static bool IsSomethingLeft() => IsCurrentFakeLocationPartOfEndLoop() && Story.MapController!.HasFakeLocationPlayableContent();

    private IEnumerator AskForLocation(int timesAsked)
    {
        bool? isGiven = null;
        // A page that opens at the same moment clears the question away. Then it comes again on the map.
        while (isGiven == null)
        {
            yield return UntilMapIsInteractive();
            PopupManager.Instance.Open<LocationPermissionHeadsUpPopup>(PopupManager.OpenFlags.SortOnTop, popup =>
            {
                _showBottomNavigationBar = _updateMapView = false;
                if (timesAsked == 0)
                    Record(FTUEAnalyticsSteps.LocationPermissionIngameStart);
                Execute(new ReportLocationPermissionStepCommand(LocationPermissionLoopEvents.LocationPermissionIngameRequest));
                popup.Initialize(timesAsked);
            });
            yield return Until(
                (e, _) => (isGiven = e == GameEvent.OnLocationPermissionYes ? true : e == GameEvent.OnLocationPermissionNo ? false : null) != null,
                isSo: () => !PopupManager.Instance.IsOpen<LocationPermissionHeadsUpPopup>());
            _showBottomNavigationBar = isGiven != true;
            _updateMapView = true;
        }

        if (isGiven == false)
            yield break;

        Record(FTUEAnalyticsSteps.LocationPermissionIngameFinish);
        LocationEventHandler.Instance.FirstTimeLocationAnalytics.Init(Ged.Instance, enabled: true);
        var isApproved = false;
        var answer = Until((e, _) => (isApproved |= e == GameEvent.OnLocationPermissionApproved) || e == GameEvent.OnLocationPermissionDenied);
        Locations.Stop();
        Locations.Start(LocationSource.Device, StateManager.Instance, ignoreCustomLocation: true);
        yield return answer;
        Story.MarkCheckpoint(Checkpoint.RealWorldAccessed);
        if (isApproved)
            Record(FTUEAnalyticsSteps.LocationPermissionSystemFinish);
        Execute(new ReportLocationPermissionStepCommand(
            isApproved ? LocationPermissionLoopEvents.LocationPermissionSystemAccept : LocationPermissionLoopEvents.LocationPermissionSystemDecline));
        Story.MarkCheckpoint(Checkpoint.TrackingPermissionCompleted);
    }

    /// <summary>To the next place of the ring. After the last one begins the first again.</summary>
    private IEnumerator Travel(List<FakeLocation> ring, int next)
    {
        var place = ring[next % ring.Count];
        Execute(new ResetFakeLocationMissionsCommand(Player, place.Id));
        Execute(new MoveToFakeLocationCommand(Player, place.Id));
        Locations.MoveToFakeLocation(place.Id);
        var name = string.IsNullOrEmpty(place.LocalizationId) ? null : Text(place.LocalizationId);
        var read = Until(GameEvent.MoveToTransitionPopupContinued);
        PopupManager.Instance.Open<MoveToTransitionPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(name, null, null));
        yield return read;
        _waitForMapRefresh = true;
        yield return AtMost(3, (e, _) => e is GameEvent.ForceMarkerRefresh or GameEvent.OnFakeLocationLoaded);
        _waitForMapRefresh = false;
    }

    private IEnumerator CloseLoop()
    {
        _showBottomNavigationBar = false;
        // The lamplighters were there for the first steps. Now there are real neighbours.
        if (Story.GlobalState!.GuildController is { } guilds && guilds.IsTutorialGuild())
            guilds.LeaveGuild(checkForSeasonEndReward: false, GuildMemberRemovalReason.Voluntary);
        WelcomeToRealWorldPopup? welcome = null;
        PopupManager.Instance.Open<WelcomeToRealWorldPopup>(PopupManager.OpenFlags.Additive, popup =>
        {
            popup.Initialize(Locations);
            welcome = popup;
            PopupManager.Instance.Get<MapHUD>(hud => hud.DisableMap());
        });
        if (!Story.IsCheckpointPassed(Checkpoint.RealWorldAccessed))
            Story.MarkCheckpoint(Checkpoint.RealWorldAccessed);
        while (welcome is not { IsFadeInFinished: true })
            yield return null;
        if (_canLeaveFakeLocation)
            Leave();
        Story.BeginChapter<FirstTimeMapMarkerRevealContextTutorial>();
    }

    /// <summary>The game has a place of the player's own.</summary>
    internal static void Leave()
    {
        if (!Player.IsVisitingFakeLocation() || !Locations.CanReturnToPreviousLocation())
            return;
        // From his first look at it on it matters whether the game is open there.
        if (!Story.IsCheckpointPassed(Checkpoint.FirstTimeLocation))
            Story.MarkCheckpoint(Checkpoint.FirstTimeLocation);
        Locations.TryLeaveFakeLocation();
        Execute(new LeaveFakeLocationCommand(Player));
        Story.Event(GameEvent.OnFakeLocationLeft, null);
    }
}
