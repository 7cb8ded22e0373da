namespace Ashmere.StoryEngine;

using Ashmere.Map;

/// <summary>The player's own streets: where he is, and then all that waits there, in one wave.</summary>
public sealed class FirstTimeMapMarkerRevealContextTutorial : MapChapter
{
    private bool _hideMapMarkers = true, _showBottomNavigationBar;

    private static LocationService Locations => Story.GlobalState!.LocationService;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.MasterTopHudUI or GameFeature.MasterNavigationUI => _showBottomNavigationBar,
        GameFeature.NavigateToChat or GameFeature.NavigateToCollection or GameFeature.NavigateToEvents or GameFeature.NavigateToShop or GameFeature.NavigateToPlayerProfile
            or GameFeature.NavigateToConsumablesInventory or GameFeature.NavigateToBuildSafehouseButton or GameFeature.NavigateToBaitButton or GameFeature.NavigateToRallyButton
            or GameFeature.ReportLocation or GameFeature.SuggestMission or GameFeature.AllowMissionSelect or GameFeature.AllowStashSelect or GameFeature.AllowSafehouseSelect
            or GameFeature.MapMovement or GameFeature.MapLookAround or GameFeature.RallyFlag or GameFeature.RallyFlagButtonActive or GameFeature.BaitPlayable
            or GameFeature.VideoAds or GameFeature.AllowFreeRoamActions => false,
        GameFeature.BuildingFlatteningActive => true,
        _ => IsUnlocked(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature == RiggedFeature.HideMapMarkers && _hideMapMarkers ? true : null;

    public override void Event(GameEvent e, object? parameters)
    {
        if (e == GameEvent.WelcomeToRealWorldFinishLocationFetching)
        {
            PermissionPopupHelper.Close();
            Record(FTUEAnalyticsSteps.LocationSuccess);
        }
        else if (e == GameEvent.WelcomePopUpPresentsRealMap)
        {
            Record(FTUEAnalyticsSteps.RealMap);
        }
    }

    protected override IEnumerator Script()
    {
        (_hideMapMarkers, _showBottomNavigationBar) = (true, false);
        while (Story.MapController == null)
            yield return null;
        StopPointing();
        yield return FindPlayer();
        yield return Welcome();

        _showBottomNavigationBar = true;
        Story.Event(GameEvent.Ping, null);
        PopupManager.Instance.Get<MapHUD>(hud => hud.EnableMap());
        // An empty map without a word looks broken.
        SayOnRadio("FirstTimeMapMarkerRevealContextTutorial.Welcome");
        yield return Until(GameEvent.AdvanceSequence, StopTalking);
        yield return UntilMapIsInteractive();
        Story.MarkCheckpoint(Checkpoint.MapMarkersFirstTimeReveal);
        Record(FTUEAnalyticsSteps.FarhavenMap);
        var wave = AtMost(8, (e, _) => e == GameEvent.FarhavenMapAnimationComplete);
        Story.MapController.ActivateFarhavenMapAnimation();
        _hideMapMarkers = false;
        yield return wave;
        World.Current.Find<MapMarkerManager>()!.InitFarhavenMapMarkersForFirstReveal(false);
        // Whoever looks into the menu for the first time reads it before the next lesson comes.
        while (Story.MapController?.IsMenuOpen() == true)
            yield return null;
        Story.EndOfStory(true);
        Story.Event(GameEvent.FirstTimeRevealCompleted, null);
        if (Story.CouldPlayShopTutorial())
        {
            Story.BeginChapter<ShopContextTutorial>();
            yield break;
        }

        // Whoever has spent his voucher already misses that lesson alone, and not those after it.
        Story.MarkCheckpoint(Checkpoint.ShopTutorialCompleted);
        Story.SetTutorialAsCompleted();
        Story.Event(GameEvent.MapInteractive, Story.MapController);
    }

    /// <summary>Whoever has refused his place, or whose device doesn't find it, is told what would help, for as long as that takes.</summary>
    private IEnumerator FindPlayer()
    {
        var restarts = 0;
        var analytics = LocationEventHandler.Instance.FirstTimeLocationAnalytics;
        // After a restart nobody has asked for the place yet.
        if (!analytics.Enabled && Player.IsVisitingFakeLocation())
            analytics.Init(Ged.Instance, enabled: true);
        while (Player.IsVisitingFakeLocation())
        {
            if (Locations.HasLocationPermissions() && Locations.AreLocationSettingsValid())
            {
                if (Locations.IsFakeLocation && restarts++ == 0)
                    Locations.RestartLocationService(askSettingsChangeIfAvailable: false);
                if (Locations.TryToGetLastLocation(out _, out _) && !Locations.IsFakeLocation)
                {
                    TutorialEndLoop.Leave();
                    continue;
                }
            }
            else if (!PermissionPopupHelper.IsOpen)
            {
                restarts = 0;
                PermissionPopupHelper.Open(Locations, analytics, LocationEvent.USER_DENIED_LOCATION_PERMISSIONS, PermissionPopupHelper.State.UnableToLocatePage);
            }

            yield return Wait.Seconds(0.5f);
        }
    }

    private IEnumerator Welcome()
    {
        WelcomeToRealWorldPopup? welcome = null;
        if (PopupManager.Instance.IsOpen<WelcomeToRealWorldPopup>())
            welcome = PopupManager.Instance.GetFromCache<WelcomeToRealWorldPopup>();
        else if (!Story.IsCheckpointPassed(Checkpoint.MapMarkersFirstTimeReveal))
            PopupManager.Instance.Open<WelcomeToRealWorldPopup>(PopupManager.OpenFlags.Additive, popup => (welcome = popup).Initialize(Locations));
        else
            yield break;

        PopupManager.Instance.Get<MapHUD>(hud => hud.DisableMap());
        while (welcome is not { IsFadeInFinished: true } || !MapView.Instance.ShowsSurroundings)
            yield return null;
        // Names come a moment after the streets.
        yield return Wait.Seconds(1);
        if (welcome.IsWaitingLocationFetch)
            welcome.FetchLocationName();
        while (PopupManager.Instance.IsOpen<WelcomeToRealWorldPopup>())
            yield return null;
    }
}
