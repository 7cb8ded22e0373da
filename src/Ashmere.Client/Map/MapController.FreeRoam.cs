namespace Ashmere.Map;

using Ashmere.States;
using Korvane.Sdk.Math;

// Free roam: for a while the player goes where he likes without getting up. First he may move, then only stay.
public sealed partial class MapController
{
    private const int LeastMetersBetweenSaves = 50;

    private readonly int _freeRoamSaveLocationMinDistance =
        Ged.Instance.GetConfig<int>("FreeRoam.LocationUpdate.MinDistance") is >= 1 and int meters ? meters : LeastMetersBetweenSaves;

    public bool IsFreeRoamAutoMoveEnabled => _mapControls.IsUsingFreeRoamAutoMove;

    /// <summary>The player goes on behind an open sheet, and the camera stays with him.</summary>
    public bool GoesOnBehindSheets => ContinuesOnPopups && IsFreeRoamAutoMoveEnabled;

    private static bool ContinuesOnPopups => Ged.Instance.GetConfig<bool>("FreeRoam.ContinueMovementOnPopUps");

    public void StartFreeRoam()
    {
        StoryManager.Instance.Event(GameEvent.OnFreeRoamRequested, null);
        Pipeline.ExecuteCommand(new StartFreeRoamCommand(Player));
        _locationService.StartFreeRoamMode();
        // A restart before the first step would lead to where he roamed last, or nowhere.
        VerifyFreeRoamStatus(false, null);
        StoryManager.Instance.Event(GameEvent.OnFreeRoamStarted, null);
        _viewRoot.FreeRoamAvatarFxController.DoActivationEffects();
    }

    public void PauseFreeRoam() => Pipeline.ExecuteCommand(new PauseFreeRoamCommand(Player));

    public void ResumeFreeRoam(bool addingTime) => Pipeline.ExecuteCommand(new ResumeFreeRoamCommand(Player, addingTime));

    /// <summary>
    /// To where the player roamed last. His place is kept every few metres only, so whoever comes back from a fight stands
    /// where he stood, or the next stage of a nest would be out of reach.
    /// </summary>
    public void ReturnToFreeRoamLocation()
    {
        var last = _locationService.GetLastFreeRoamLocation();
        _locationService.ReturnToFreeRoamLastLocation(last.IsZero() || Player.IsFreeRoamLocationUpdateRequired(last, _freeRoamSaveLocationMinDistance)
            ? new GeoCoordinates((double)Player.FreeRoamLastLongitude, (double)Player.FreeRoamLastLatitude)
            : last);
    }

    /// <summary>Back to where the player really is.</summary>
    public void StopFreeRoam()
    {
        if (!Player.IsFreeRoaming)
            return;
        StopFreeRoam(null);
        ForgetRallyFlag();
    }

    public void EndFreeRoamWithPopUp(bool requiresConfirmation) => PopupManager.Instance.Open<EndOfFreeRoamPopup>(
        PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(Player, Pipeline, this, _locationService, requiresConfirmation));

    /// <summary>Who may only stay, and wants to walk on, has to go home first.</summary>
    public void OfferWayHome()
    {
        if (Player.IsFreeRoaming && Player.IsFreeRoamExtensionActive(Pipeline.Time) && !IsMenuOpen()
            && GameFeatureManager.Instance.IsEnabled(GameFeature.AllowFreeRoamActions, true))
            EndFreeRoamWithPopUp(true);
    }

    /// <summary>Keeps the player's place, or ends what has run out of time.</summary>
    /// <param name="forceUpdateFreeRoamLocation">Keep it also where he only stays.</param>
    /// <param name="openPopUpsToCloseOnGraceTimeOver">They would tell of what is no longer within reach.</param>
    public void VerifyFreeRoamStatus(bool forceUpdateFreeRoamLocation, PopupBase[]? openPopUpsToCloseOnGraceTimeOver)
    {
        var isTravelling = PopupManager.Instance.IsOpen<RallyTransitionPopup>();
        if (!Player.IsFreeRoaming || PopupManager.Instance.IsOpen<EndOfFreeRoamPopup>() || (isTravelling && !forceUpdateFreeRoamLocation))
            return;
        var now = Pipeline.Time;
        if (!Player.IsFreeRoamTimeValid(now) && isTravelling)
        {
            StopFreeRoamFromFlare();
            return;
        }

        if (!Player.IsFreeRoamTimeValid(now))
        {
            foreach (var popup in openPopUpsToCloseOnGraceTimeOver ?? [])
                PopupManager.Instance.Close(popup);
            EndFreeRoamWithPopUp(false);
            return;
        }

        if (Player.IsFreeRoamMovementAllowed(now) || forceUpdateFreeRoamLocation)
        {
            var place = _locationService.GetLastFreeRoamLocation();
            if (forceUpdateFreeRoamLocation || Player.IsFreeRoamLocationUpdateRequired(place, _freeRoamSaveLocationMinDistance))
                Pipeline.ExecuteCommand(new UpdateFreeRoamLastLocationCommand(
                    Player, new FixedPoint(place.Latitude), new FixedPoint(place.Longitude), forceUpdateFreeRoamLocation));
        }
        else if (Player.IsFreeRoamExtensionActive(now) && _mapControls.IsUsingFreeRoamInput)
        {
            StoryManager.Instance.Event(GameEvent.OnFreeRoamExtensionStarted, null);
            _viewRoot.FreeRoamAvatarFxController.TriggerGraceTimeParticles();
        }

        _viewRoot.FreeRoamAvatarFxController.UpdateEffects();
    }

    public void SwitchFreeRoamControlsIfNeeded(bool enable)
    {
        if (Player.IsFreeRoamMovementAllowed(Pipeline.Time))
            _mapControls.SwitchFreeRoamInput(enable);
    }

    public void SwitchFreeRoamAutoMoveIfNeeded(bool enable)
    {
        if (Player.IsFreeRoaming && _mapControls.IsUsingFreeRoamInput)
            _mapControls.SwitchFreeRoamAutoMove(enable);
    }

    private void OnCommandExecuted(IModelCommand command)
    {
        GameEvent? told = command switch
        {
            PauseFreeRoamCommand when Player.IsFreeRoamPaused => GameEvent.OnFreeRoamPaused,
            ResumeFreeRoamCommand when Player is { IsFreeRoaming: true, IsFreeRoamPaused: false } => GameEvent.OnFreeRoamResumed,
            UpdateFreeRoamLastLocationCommand => GameEvent.OnFreeRoamLocationUpdated,
            StopFreeRoamCommand => GameEvent.OnFreeRoamEnded,
            _ => null,
        };
        if (told != null)
            StoryManager.Instance.Event(told.Value, null);
        else if (command is PromoAdStartedCommand or VideoAdStartedCommand)
            SwitchFreeRoamAutoMoveIfNeeded(false);
        else if (command is AskPermissionToStartBaitTrustedCommand)
            StartPermittedBait();
    }

    private void OnGameEvent(GameEvent e, object? parameters)
    {
        switch (e)
        {
            case GameEvent.EnterMap or GameEvent.MapReady or GameEvent.MapInteractive or GameEvent.RewardPopupClosed or GameEvent.OnLocationUpdated
                or GameEvent.OnFreeRoamVerificationRequired or GameEvent.OnFreeRoamResumed when MapState.HasFinishedInitalization:
            case GameEvent.OnRallyFlagPopUpIsStillOpen:
            case GameEvent.OnApplicationPaused when parameters is false:
                VerifyFreeRoamStatus(false, null);
                break;
            case GameEvent.MapReadyPulse:
                FollowSun();
                VerifyFreeRoamStatus(false, null);
                // News close without a word.
                if (Player.IsFreeRoaming && PlacedBuildable == null && !IsMenuOpen())
                    SwitchFreeRoamControlsIfNeeded(true);
                break;
            case GameEvent.MoveToRallyFlag when MapState.HasFinishedInitalization:
                VerifyFreeRoamStatus(true, null);
                break;
            case GameEvent.PreCombatPopUpPulse:
                VerifyFreeRoamStatus(false, parameters as PopupBase[]);
                break;
            // A finger now leads what is being built, and the player stays where it can stand.
            case GameEvent.PopupOpened when Player.IsFreeRoaming && parameters is BuildablePlacementPopup:
            case GameEvent.BuildableSelectionPopupOpened or GameEvent.NewsFeedItemOpened when Player.IsFreeRoaming && !ContinuesOnPopups:
                SwitchFreeRoamControlsIfNeeded(false);
                break;
            // Whoever closes it in the shop is there to buy some.
            case GameEvent.PopUpClosed when parameters is ShopOutOfCurrencyPopup { ItemId: CurrencyHelpers.Ammo } && StateManager.Instance.CurrentState is MapViewState:
                _mapMarkerManager.StartRoutine(ShowChest());
                break;
            case GameEvent.PopUpClosed when Player.IsFreeRoaming && parameters is BuildablePlacementPopup:
            case GameEvent.BuildableSelectionPopupClosed when Player.IsFreeRoaming:
                SwitchFreeRoamControlsIfNeeded(true);
                break;
            case GameEvent.PopupOpened when Player.IsFreeRoaming && parameters is not StashPopup
                && !(ContinuesOnPopups && parameters is MapEncounterPopup or MapRaiderEncounterPopup or SafehousePopup or VideoAdsPopup or BackpackPopup
                    or BuildableSelectionPopup or Tooltip):
            case GameEvent.ExitMap or GameEvent.EnterTeamWeaponSelection or GameEvent.EnterHeroSelection or GameEvent.FarhavenMapUsed or GameEvent.EnterWeaponSelection:
                SwitchFreeRoamAutoMoveIfNeeded(false);
                break;
            case GameEvent.OnFreeRoamStarted:
                ThrottleWhileRoaming(false);
                SwitchFreeRoamControlsIfNeeded(true);
                if (MapState.HasFinishedInitalization)
                    ShowStartOfFreeRoam();
                else
                    _mapCamera.EnterFreeRoamCameraMode();
                break;
            case GameEvent.OnFreeRoamExtensionStarted or GameEvent.OnFreeRoamEnded:
                ThrottleWhileRoaming(true);
                _mapControls.SwitchFreeRoamInput(false);
                _mapCamera.ExitFreeRoamCameraMode();
                break;
            case GameEvent.OnFreeRoamReturnFromRallyFlag:
                SwitchFreeRoamControlsIfNeeded(true);
                _mapCamera.EnterFreeRoamCameraMode();
                break;
            case GameEvent.OnFreeRoamIntroFinished:
                UnlockInteraction();
                break;
            case GameEvent.OnFreeRoamFirstUseTutorialEnded or GameEvent.OnFreeRoamFirstGraceTimeTutorialEnded when Player.IsFreeRoamPaused:
            case GameEvent.OnFightButtonClick when Player.IsFreeRoamPaused:
                ResumeFreeRoam(true);
                break;
            case GameEvent.OnRallyFlagTransitionAcceptedByPlayer when Player.IsFreeRoaming:
                _locationService.UpdateFreeRoamOrigin();
                if (Player.IsFreeRoamExtensionActive(Pipeline.Time))
                    StopFreeRoamFromFlare();
                else
                    VerifyFreeRoamStatus(true, null);
                break;
        }
    }

    private void StopFreeRoam(RallyFlagModel? flag)
    {
        _locationService.StopFreeRoamMode(Player, flag);
        Pipeline.ExecuteCommand(new StopFreeRoamCommand(Player));
        _viewRoot.FreeRoamAvatarFxController.UpdateEffects();
    }

    private void ShowStartOfFreeRoam()
    {
        LockInteraction();
        PopupManager.Instance.Open<StartOfFreeRoamPopUp>(
            PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Initialize(_mapCamera));
    }

    /// <summary>Who sits and lets his feet walk doesn't touch the screen either.</summary>
    public static void ThrottleWhileRoaming(bool enable)
    {
        if (Ged.Instance.GetConfig<bool>("FreeRoam.Map.DisableFPSThrottling"))
            IdleFramerateThrottle.Disabled = !enable;
    }
}
