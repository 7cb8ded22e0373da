namespace Ashmere.States;

using Ashmere.External.Storyline;
using Ashmere.Map;
using Ashmere.Model.Storyline;
using Korvane.Sdk.Core;

/// <summary>
/// The map without a full screen over it. What the player has to hear on arriving is told one after the other; until then
/// nothing on the map can be touched.
/// </summary>
public sealed class MapViewState : StateBase
{
    private MapState _mapState = null!;
    private GlobalState _globalState = null!;
    private FrameRoutine? _coAnnouncementsSequence, _calmMoments;

    /// <summary>The next screen lets the map shine through, or switches it off itself.</summary>
    public static bool KeepMapVisibleOnExit { get; set; }

    /// <summary>Whether the player looks at the map itself. Who covers it takes a lock.</summary>
    public static SubsystemInfo FocusedView { get; set; } = new(SubsystemState.Ready);

    protected internal override IEnumerator OnEnter()
    {
        KeepMapVisibleOnExit = true;
        _mapState = GetParent<MapState>();
        _globalState = GetParent<GlobalState>();
        _mapState.EnableMap();
        _globalState.GuildController.RefreshChatButton();
        // News of a day that isn't would send the player elsewhere.
        if (FollowsClock())
            yield break;
        Announce();
        _calmMoments = FrameRoutineRunner.Instance.StartRoutine(UseCalmMoments());
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        _calmMoments?.Stop();
        AbortSequences();
        if (PopupManager.Instance.GetFromCache<MapHUD>() is { } hud)
        {
            hud.ContextMenu.Minimize();
            hud.AbilityMenu.CloseAll();
        }

        if (!KeepMapVisibleOnExit)
            _mapState.DisableMapDelayed();

        StoryManager.Instance.Event(GameEvent.ExitMap, null);
        yield break;
    }

    private void Announce()
    {
        var sequence = FrameRoutineRunner.Instance.StartRoutine(coMapAnnouncementsSequence());
        // With nothing to tell it is over at once, and has given the map back itself.
        _coAnnouncementsSequence = sequence.Done ? null : sequence;
    }

    /// <summary>
    /// A day or a week may end while the player looks at the map. What that brings is announced as on arriving. A clock that was
    /// set back is followed here as well.
    /// </summary>
    private IEnumerator UseCalmMoments()
    {
        var rewards = new UnclaimedRewards(_globalState.Pipeline, _globalState.PlayerController.Player);
        while (true)
        {
            yield return Wait.Seconds(1);
            if (_coAnnouncementsSequence != null || PopupManager.Instance.GetOpenPopupCount() > 0 || StoryManager.Instance.HasOngoingTutorial()
                || _mapState.Controller!.IsMenuOpen())
                continue;
            // Somebody may be rested by now, and the signs tell how hard fights are by who goes. Whoever is on his way to one stays with the player.
            if (_globalState.PlayerController.Player.Mission == null)
                _mapState.Controller.FillLoadout();
            if (rewards.HasLatecomers)
                Announce();
            else if (FollowsClock())
                yield break;
        }
    }

    /// <summary>Whoever walks or learns something does so to the end.</summary>
    private bool FollowsClock() => !StoryManager.Instance.HasOngoingTutorial() && !_globalState.PlayerController.Player.IsFreeRoaming
        && !World.Current.Use<InputService>().IsBusy && _globalState.FollowClock();

    private IEnumerator coMapAnnouncementsSequence()
    {
        _mapState.Rewards.CanShowIAPPopUps = false;
        _mapState.Controller!.LockInteraction();
        while (!LocationEventHandler.Instance.HasReceivedLocationUpdate && !LocationEventHandler.Instance.FakeLocation)
            yield return null;

        // In this order, each only when it has something to say: the warning before the first walk, purchases and rewards
        // left over, a new level with its gifts, guilds, names that can't stay.
        yield return WarnBeforeFirstWalk();
        var player = _globalState.PlayerController.Player;
        if (GameFeatureManager.Instance.IsEnabled(GameFeature.Storyline, true) && player.StorylineProgress?.HasSkippedMissions == true)
            _globalState.Pipeline.ExecuteCommand(new StorylineClaimSkippedMissionsRewardsCommand(player));
        yield return new UnclaimedRewards(_globalState.Pipeline, player).Announce();
        _mapState.Rewards.CelebrateLevelUp();
        // It has a state of its own, and with that this sequence ends.
        while (PopupManager.Instance.IsOpen<PlayerLevelUpPopup>())
            yield return null;

        var guilds = new GuildAnnouncements(_globalState.GuildController, _globalState.Pipeline, player);
        yield return guilds.OfferGuild();
        yield return TellIfSharedRegionsAreClosed();
        yield return new OwnNameCheck(_globalState.PlayerInfoController!).Run();
        yield return guilds.AskForBetterName();
        yield return WaitForMapState();
        if (FollowsClock())
            yield break;
        _mapState.Rewards.CanShowIAPPopUps = true;
        if (_mapState.Rewards.HasPendingToShowIAP)
            _mapState.Rewards.ShowPendingIAP();
        // What a season of the guild's board brought waits there.
        if (_globalState.GuildController.HasPendingQuestSeasonEndReward())
            StateManager.Instance.ApplyStateTransition("quests");
        else
            _globalState.SocialController?.TryAskLogin();
        if (_globalState.DeepLinkController is { PendingDeeplinks.Count: > 0 } links)
            links.ShowPendingDeepLink();
        _globalState.WarnIfNotSaved();
    }

    private IEnumerator WarnBeforeFirstWalk()
    {
        var isDue = SessionStartPopup.IsDue(_globalState.MapSessionState);
        _globalState.MapSessionState.ShowInitialWarningPopup = false;
        if (!isDue)
            yield break;
        PopupManager.Instance.Open<SessionStartPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Init(null));
        while (PopupManager.Instance.IsOpen<SessionStartPopup>())
            yield return null;
    }

    private IEnumerator TellIfSharedRegionsAreClosed()
    {
        var player = _globalState.PlayerController.Player;
        if (_globalState.MapSessionState.SocialFeatureDisabledPopupShown || SocialHelpers.AreSharedRegionsEnabled(player, Ged.Instance))
            yield break;
        _globalState.MapSessionState.SocialFeatureDisabledPopupShown = true;
        PopupManager.Instance.Open<FeatureDisabledPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive,
            popup => popup.Init(FeatureDisabledPopupMode.SharedRegion, player, true, null));
        while (PopupManager.Instance.IsOpen<FeatureDisabledPopup>())
            yield return null;
    }

    private IEnumerator WaitForMapState()
    {
        yield return new GuildRestoration(_globalState.GuildController, _globalState.Pipeline, _globalState.PlayerController.Player).Run();
        while (!MapState.MasterMapState)
            yield return null;

        if (StorylineRating.WasRequested)
            StorylineRating.Open();
        _coAnnouncementsSequence = null;
        _mapState.Controller!.UnlockInteraction();
        _mapState.ValidateMapMarkerManager();
        _globalState.GuildQuestController.CheckBoardAndSeasonState();
        _mapState.Controller.ShowFirstFight();
        _mapState.Controller.OnMapInteractive();
        if (_globalState.MapSessionState.ShowStoryOnMapEntry)
            _mapState.Controller.ShowStory();
    }

    private void AbortSequences()
    {
        if (_coAnnouncementsSequence == null)
            return;

        _coAnnouncementsSequence.Stop();
        _coAnnouncementsSequence = null;
        _mapState.Controller?.UnlockInteraction();
    }
}
