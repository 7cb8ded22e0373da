namespace Ashmere.StoryEngine;

using Ashmere.GuildQuest;
using Ashmere.Map;
using Ashmere.Map.Data;
using Ashmere.States;

// While no chapter runs, each thing that happens may begin one. The first that fits is taken.
public sealed partial class StoryManager
{
    /// <summary>In each run of the game the player hears of free roam once at most.</summary>
    private int _freeRoamReminders = 1;

    private static int HeroChangeTutorialEnd => Ged.Instance.GetConfig<int>("Tutorial.HeroChangeTutorial.DisabledForLevelAndAbove");

    private bool IsHeroChangeTutorialOpen =>
        Ged.Instance.GetConfig<bool>("Tutorial.HeroChangeTutorial.IsEnabled") && !IsCheckpointPassed(Checkpoint.HeroChangeTutorialCompleted);

    public bool CanStartContextTutorial() => _initialized && !_running && !BuildConfiguration.Active.DisableContextualTutorial;

    public bool IsWeaponChangeTutorialAvailable() =>
        !IsCheckpointPassed(Checkpoint.WeaponChangeTutorialCompleted) && Player!.GetItem(Ged.Instance.GetFTUEConfig<string>("FTUE.WeaponChangeId")) != null;

    /// <summary>The best weapon is a new one, which a lesson will let the player take himself.</summary>
    public bool IsWeaponChangeTutorialToCome() => HasOngoingFTUE() && IsWeaponChangeTutorialAvailable()
        && Player!.GetBestCardId(Ged.Instance, out _, ItemType.Weapon) == Ged.Instance.GetFTUEConfig<string>("FTUE.WeaponChangeId");

    /// <summary>Nobody is told to upgrade cards before he can get at them.</summary>
    public static bool AreUpgradesOpen => GameFeatureManager.Instance.IsEnabled(GameFeature.NavigateToCollection, tutorialOverrides: true) && !Instance.AreCardsToCome;

    /// <summary>
    /// The lessons of the player's own streets follow one another, and the cards open once, after the last. Where something else has
    /// come between, and nobody teaches anything, they wait for no lesson.
    /// </summary>
    public bool AreCardsToCome => _running
        ? _activeChapter is FirstTimeMapMarkerRevealContextTutorial or ShopContextTutorial or PanContextTutorial or ZoomContextTutorial
        : CanStartContextTutorial() && (IsPanTutorialToCome || IsZoomTutorialToCome)
            && !ScriptedChapter.IsMapInteractive() && StateManager.Instance.CurrentState is not MapScreenState;

    private bool IsPanTutorialToCome => Ged.Instance.GetConfig<bool>("Tutorial.IsPanTutorialEnabled") && !IsCheckpointPassed(Checkpoint.PanTutorialCompleted)
        && IsCheckpointPassed(Checkpoint.ShopTutorialCompleted);

    private bool IsZoomTutorialToCome => Ged.Instance.GetConfig<bool>("Tutorial.IsPinchTutorialEnabled") && !IsCheckpointPassed(Checkpoint.ZoomTutorialCompleted)
        && IsCheckpointPassed(Checkpoint.PanTutorialCompleted);

    public bool IsCardUpgradeTutorialAvailable() =>
        CanStartContextTutorial() && Player!.Level < Ged.Instance.GetConfig<int>("Tutorial.CardUpgrade.DisabledFromLevel")
        && !IsCheckpointPassed(Checkpoint.CardUpgradeTutorialCompleted, Ged.Instance.GetConfig<int>("Tutorial.CardUpgrade.DisabledAfterCompletionAmount"));

    public bool CouldPlayShopTutorial() =>
        CanStartContextTutorial() && Player!.GetItemAmount("TutorialCompletionToken") > 0
        && Ged.Instance.ShopSections?.Exists(section => section.Id == ShopContextTutorial.SectionTutorialPack) == true
        && !IsCheckpointPassed(Checkpoint.ShopTutorialCompleted) && IsCheckpointPassed(Checkpoint.MapMarkersFirstTimeReveal);

    /// <summary>From a certain level on the player has found out himself that others could come along.</summary>
    public bool IsHeroChangeTutorialAvailable()
    {
        if (!CanStartContextTutorial() || !IsHeroChangeTutorialOpen || !IsCheckpointPassed(Checkpoint.TutorialIntroCompleted))
            return false;
        if (Player!.Level >= HeroChangeTutorialEnd)
            MarkCheckpoint(Checkpoint.HeroChangeTutorialCompleted);
        return IsHeroChangeTutorialToCome();
    }

    /// <summary>Somebody could come along who never did, and a lesson will say so.</summary>
    public bool IsHeroChangeTutorialToCome() =>
        !BuildConfiguration.Active.DisableContextualTutorial && IsHeroChangeTutorialOpen && Player!.Level < HeroChangeTutorialEnd
        && Player.GetItem(HeroChangeContextTutorial.HeroId) != null;

    /// <summary>Whoever has a guild needn't be told how to find one.</summary>
    public bool IsGuildJoinTutorialAvailable()
    {
        if (HasOngoingFTUE() || !CanStartContextTutorial() || !SocialHelpers.IsGuildJoinEnabled(Player!, Ged.Instance) || IsCheckpointPassed(Checkpoint.GuildJoinTutorialCompleted))
            return false;
        if (Player!.GuildId == Guid.Empty)
            return CheckWaitInterval(Checkpoint.GuildJoinTutorialStarted, Checkpoint.GuildJoinTutorialCompleted, "Tutorial.JoinGuildStartInterval");
        MarkCheckpoint(Checkpoint.GuildJoinTutorialCompleted);
        return false;
    }

    /// <summary>The board of the player's own guild has more to tell than that of the lamplighters.</summary>
    public bool IsGuildBoardTasksTutorialAvailable(GuildQuestController board) =>
        IsCheckpointPassed(Checkpoint.GuildBoardTasksContextTutorialCompleted) && !IsCheckpointPassed(Checkpoint.JoinedGuildBoardTasksContextTutorialCompleted)
        && IsBoardOpen(board) && !PopupManager.Instance.IsOpen<QuestBoardLeaderboardPopup>() && !PopupManager.Instance.IsOpen<QuestTiersPopup>()
        && !PopupManager.Instance.IsOpen<QuestSeasonEndPopup>();

    /// <summary>Only for those who were there when the board before this one was finished.</summary>
    public bool IsGuildBoardProgressTutorialAvailable(GuildQuestController board, int currentBoardIndex) =>
        currentBoardIndex > 0 && IsCheckpointPassed(Checkpoint.JoinedGuildBoardTasksContextTutorialCompleted)
        && !IsCheckpointPassed(Checkpoint.GuildBoardProgressContextTutorialCompleted) && IsBoardOpen(board) && !PopupManager.Instance.IsOpen<PlayerLevelUpPopup>()
        && board.GuildQuest!.BecameCompleteTimes is var finished && (finished.Count == 0 || Player!.CurrentGuildJoinTimestamp < finished[currentBoardIndex - 1]);

    public bool IsFreeRoamFirstUseTutorialNeeded() => !IsCheckpointPassed(Checkpoint.FreeRoamFirstUseCompleted);

    public bool IsFreeRoamFirstGraceTimeTutorialNeeded() => !IsCheckpointPassed(Checkpoint.FreeRoamFirstGraceTimeCompleted);

    public bool IsFreeRoamLongTapInputTutorialRequired() => IsUnlocked(GameFeature.FreeRoamMode) && IsUnlocked(GameFeature.FreeRoamLongTapInput);

    /// <summary>The house that the player may build for nothing; empty without a plan for one.</summary>
    public string GetAvailableTutorialSafehouseTokenId() => CurrencyHelpers.GetSafehouseIdForTutorialSafehouseId(GetLessonItem(ItemType.TutorialSafehouse));

    /// <summary>The lesson gives one house away. Whoever left it, or built another one before, still has his plan.</summary>
    public bool IsSafehouseFree(PlayerModel player, string id) => GetRigParameter(RiggedFeature.TutorialSafehouse) is { } free
        ? free.Equals(id) : player.GetFreePlanCount(id) > 0 && player.IsRescueeCapReached(Ged.Instance);

    /// <summary>What the player may teach a weapon with for nothing.</summary>
    public string GetAvailableTutorialTalentTokenId() => CurrencyHelpers.GetTalentIdForTutorialTalentId(GetLessonItem(ItemType.TutorialTalent));

    private string GetLessonItem(ItemType type) => Player!.FilterItemsWith(Ged.Instance, type).FirstOrDefault() is { Amount: > 0 } item ? item.Id : "";

    private bool IsUnlocked(GameFeature feature) => FeatureUnlock.IsEnabled(Player!, Ged.Instance, feature);

    private bool IsBoardOpen(GuildQuestController board) =>
        CanStartContextTutorial() && SocialHelpers.AreQuestBoardsEnabled(Player!, Ged.Instance) && Player!.GuildId != Guid.Empty
        && Player.CanContributeToGuildBoards(Ged.Instance, Pipeline!.Time) && board.GuildQuest != null && board.IsRunning()
        && !PopupManager.Instance.IsOpen<QuestBoardSeasonsIntroPopup>()
        && World.Use<Preferences>().GetText(QuestPopup.IntroducedSeasonKey) == QuestHelpers.GetCurrentSeasonId(Ged.Instance, Pipeline.Time);

    private void ResumeDynamicStory(GameEvent e, object? parameters)
    {
        if (Player == null || !GameFeatureManager.Instance.IsInitialized() || BuildConfiguration.Active.DisableContextualTutorial)
            return;
        _ = Player.IsFreeRoaming ? TryPlayFreeRoamLesson(e) : TryPlayMapLesson(e) || TryPlaySafehouseLesson(e, parameters) || TryPlayCardUpgradeContextTutorial(e, parameters)
            || TryPlayGuildLesson(e) || TryPlayLaterLesson(e, parameters);
    }

    /// <summary>Whoever left the game in the middle of a lesson comes back to the map, and still roams.</summary>
    private bool TryPlayFreeRoamLesson(GameEvent e)
    {
        var isBack = e == GameEvent.MapInteractive;
        var now = Pipeline!.Time;
        return IsUnlocked(GameFeature.FreeRoamMode)
            && (TryPlay<FreeRoamFirstUseContextTutorial>((e == GameEvent.OnFreeRoamStarted || (isBack && Player!.IsFreeRoamMovementAllowed(now)))
                && IsFreeRoamFirstUseTutorialNeeded())
                || TryPlay<FreeRoamFirstGraceTimeContextTutorial>((e == GameEvent.OnFreeRoamExtensionStarted
                    || (isBack && Player!.IsFreeRoamExtensionActive(now))) && IsFreeRoamFirstGraceTimeTutorialNeeded()));
    }

    private bool TryPlayMapLesson(GameEvent e)
    {
        if (e is not (GameEvent.MapInteractive or GameEvent.OnLastFTUETutorialFinished))
            return false;
        var isOnMap = e == GameEvent.MapInteractive;
        if (TryPlay<PanContextTutorial>(isOnMap && IsPanTutorialToCome) || TryPlay<ZoomContextTutorial>(isOnMap && IsZoomTutorialToCome))
            return true;
        // Those come first, and the next look at the map brings them. Free roam runs on tea, and a lesson without any would lead round
        // in a circle: the first tin may still wait in its chest.
        if (IsPanTutorialToCome || IsZoomTutorialToCome || !IsUnlocked(GameFeature.FreeRoamMode) || Player!.GetFreeRoamCount() == 0)
            return false;
        var isKnown = IsCheckpointPassed(Checkpoint.NewFreeRoamModeAddedCompleted);
        if (!TryPlay<NewFreeRoamModeAddedContextTutorial>(!isKnown && (isOnMap || MapController?.GetViewRoot().Owner.Active == true))
            && !TryPlay<FreeRoamReminderContextTutorial>(
                isKnown && isOnMap && _freeRoamReminders > 0 && GlobalState?.GuildController.HasPendingQuestSeasonEndReward() != true
                && !IsCheckpointPassed(Checkpoint.FreeRoamFirstActivationDone)))
            return false;
        _freeRoamReminders--;
        return true;
    }

    private bool TryPlaySafehouseLesson(GameEvent e, object? parameters)
    {
        if (e is not (GameEvent.SafehouseReachableTutorial or GameEvent.SafehouseTutorialConditionsMet) || !Player!.IsRescueeCapReached(Ged.Instance)
            || !GameFeatureManager.Instance.IsEnabled(GameFeature.Safehouse, true))
            return false;
        if (e == GameEvent.SafehouseTutorialConditionsMet)
            return TryPlay<SafehouseContextTutorial>(!IsCheckpointPassed(Checkpoint.SafehouseTutorialCompleted), Checkpoint.SafehouseTutorialStarted);
        Get<SafehouseReachableContextTutorial>()!.Init((MapMarkerSafehouse)parameters!);
        return TryPlay<SafehouseReachableContextTutorial>(!IsCheckpointPassed(
            Checkpoint.SafehouseReachableTutorialCompleted, Ged.Instance.GetConfig<int>("Tutorial.Safehouse.SafehouseReachableCompletionTimes")));
    }

    private bool TryPlayGuildLesson(GameEvent e) => e switch
    {
        GameEvent.GuildJoinTutorialConditionsMet => TryPlay<GuildJoinContextTutorial>(
            !IsCheckpointPassed(Checkpoint.GuildJoinTutorialCompleted), Checkpoint.GuildJoinTutorialStarted),
        GameEvent.GuildReminderEvent => TryPlay<GuildReminderContextTutorial>(!IsCheckpointPassed(Checkpoint.GuildReminderCompleted)),
        GameEvent.GuildBoardTutorialConditionsMet => TryPlay<GuildBoardTasksContextTutorial>(
            !IsCheckpointPassed(Checkpoint.JoinedGuildBoardTasksContextTutorialCompleted), Checkpoint.GuildBoardTasksContextTutorialStarted),
        GameEvent.GuildBoardProgressTutorialConditionsMet => TryPlay<GuildBoardProgressContextTutorial>(
            !IsCheckpointPassed(Checkpoint.GuildBoardProgressContextTutorialCompleted), Checkpoint.GuildBoardProgressContextTutorialStarted),
        _ => false,
    };

    private bool TryPlayLaterLesson(GameEvent e, object? parameters) => e switch
    {
        GameEvent.TalentTutorialConditionsMet => TryPlay<TalentContextTutorial>(!IsCheckpointPassed(Checkpoint.TalentTutorialCompleted), Checkpoint.TalentTutorialStarted),
        GameEvent.ARTutorialConditionsMet => TryPlay<ARContextTutorial>(
            GameFeatureManager.Instance.IsEnabled(GameFeature.ARCombatAvailable, true) && !IsCheckpointPassed(Checkpoint.ARTutorialCompleted), Checkpoint.ARTutorialStarted),
        GameEvent.NoPlayableContentNearby => TryPlay<WalkingReminderContextTutorial>(
            GlobalState!.MapSessionState.ShowWalkingReminder
            && !IsCheckpointPassed(Checkpoint.WalkingReminderCompleted, Ged.Instance.GetConfig<int>("Tutorial.WalkingReminder.ShowCount"))),
        GameEvent.HeroChangeTutorialConditionsMet => TryPlay<HeroChangeContextTutorial>(true),
        GameEvent.MapInteractive => TryPlay<FarhavenMapContextTutorial>(IsFarhavenMapNeeded(parameters as MapController))
            || TryPlay<BaitContextTutorial>(IsItemNew("Tutorial.Bait", ItemType.Bait, Checkpoint.BaitTutorialCompleted))
            || TryPlay<FlareContextTutorial>(IsItemNew("Tutorial.Flare", ItemType.RallyFlag, Checkpoint.FlareTutorialCompleted)),
        GameEvent.EnterCombat => TryPlay<BowContextTutorial>(
            Player!.Combat?.Weapon is { } weapon && Ged.Instance.Get<Weapon>(weapon.Id).WeaponClass == WeaponClass.Bow
                && !IsCheckpointPassed(Checkpoint.BowContextTutorialCompleted)),
        _ => false,
    };

    private bool IsFarhavenMapNeeded(MapController? map) =>
        map != null && PlayerController!.IsFarhavenMapActive(Ged.Instance) && PlayerController.InventoryLookup.FarhavenMapAmount > 0
        && !IsCheckpointPassed(Checkpoint.FarhavenMapTutorialCompleted) && !IsCheckpointPassed($"PlayerLevel{Ged.Instance.GetConfig<int>("FarhavenMap.DisableTutorialForLevel")}")
        && map.HasResetableMissionsInCooldown() && !map.HasReachableContent();

    private bool IsItemNew(string lesson, ItemType type, string checkpoint) => Player!.Level <= Ged.Instance.GetConfig<int>(lesson + ".IsEnabledForLevelAndBelow")
        && !IsCheckpointPassed(checkpoint) && Player.FilterItemsWith(Ged.Instance, type).Exists(item => item.Amount > 0);

    private bool TryPlay<T>(bool isDue, string? startPoint = null) where T : StoryChapter
    {
        if (!isDue)
            return false;
        if (startPoint != null)
            MarkCheckpoint(startPoint);
        BeginChapter<T>();
        return true;
    }

    private bool TryPlayCardUpgradeContextTutorial(GameEvent e, object? parameters)
    {
        if (e != GameEvent.GachaCardOpened || !IsCardUpgradeTutorialAvailable() || !PopupManager.Instance.IsOpen<RewardPopup>()
            || !IsCheckpointPassed(Checkpoint.TutorialIntroCompleted) || IsRunningChapter<CardUpgradeContextTutorial>())
            return false;
        PopupManager.Instance.Get<RewardPopup>(popup =>
        {
            if (!popup.IsEveryCardRevealed)
                return;
            MarkCheckpoint(Checkpoint.CardUpgradeTutorialStarted);
            BeginChapter<CardUpgradeContextTutorial>();
        });
        return true;
    }
}
