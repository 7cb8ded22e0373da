namespace Ashmere.States;

using Ashmere.Audio;
using Ashmere.Combat;
using Ashmere.External.Storyline;
using Ashmere.Map;
using Ashmere.Model.Combat;
using Ashmere.Model.Storyline;
using Ashmere.UX.Popup.Tournament;
using Korvane.Sdk.Audio;

/// <summary>
/// Decides how the fight ended, tells the player's mission of it while the fight still exists, and shows what it brought.
/// The scene stays behind that until the player goes elsewhere.
/// </summary>
public sealed class EndCombatState : StateBase
{
    private GlobalState _globalState = null!;
    private bool _isVictory, _arEnabled, _skipVictoryRewardOpen;
    private List<int> _stageScores = [];
    private DesktopScreenRecordController? _recorder;

    public MissionModel Mission { get; private set; } = null!;

    private PlayerModel Player => _globalState.Player!;

    private CommandPipeline Pipeline => _globalState.Pipeline;

    /// <summary>The tournament's index; null for all other fights.</summary>
    private int? Tournament => Mission.IsTournamentMission && TournamentParser.TryParseMissionId(Mission.Id, out var index, out _, out _, out _) ? index : null;

    protected internal override IEnumerator OnEnter()
    {
        // The streets are quiet again, and stay so on the way back to the map.
        MusicHelpers.StartTrack(MusicType.Map);
        _globalState = GetParent<GlobalState>();
        Mission = Player.Mission!.Ref;
        var combat = Player.Combat!;
        var type = Mission.GetUnwrappedBaseMissionType(Ged.Instance);
        var isAlive = type is MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.RaiderBase
            ? combat.HumanEnemies.Count == 0
            : combat.PlayerActor.IsAlive;
        _isVictory = isAlive && !combat.Flee;
        var fight = GetParent<CombatState>().CombatController;
        fight.CombatCamera.Fog = false;
        _arEnabled = fight.AREnabled;
        _recorder = fight.ScreenRecordController as DesktopScreenRecordController;
        fight.ShutDownAR();
        fight.StartRoutine(AnswerEscape());
        // What the result tells of the fight has to outlive it.
        List<string> companions = combat.CompanionIds?.FindAll(id => id.Length > 0) ?? [], rescuees = combat.GetAliveRescuees();
        var rescueesBefore = Player.GetItemAmount(CurrencyHelpers.Rescuee);
        // What was said in the fight is over with it.
        PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed.Clear();
        // What the end brings the guild's board is told with the results.
        _globalState.GuildQuestController.ShowProgressInMissionEndPopupMessage = true;
        StoryManager.Instance.Event(GameEvent.CombatOver, _isVictory);
        // Who lures rotlings wins whatever he got, even if they get him in the end.
        _isVictory |= type == MissionType.Bait;
        AudioEventManager.Instance.PlayEvent(_isVictory ? "UI/Victory" : "UI/Defeat");
        // The command begins the next attempt.
        _stageScores = GetStageScores(combat);
        Pipeline.ExecuteCommand(CreateEndCommand(type));
        if (_isVictory && Mission.IsStoryline && Mission.IsCompleted())
        {
            StoryManager.Instance.MarkCheckpoint(Checkpoint.StorylineMissionWon);
            MapMarkerStoryline.KeepLit(Mission.Id);
            (_globalState.MapSessionState.ShowStoryOnMapEntry, _globalState.MapSessionState.NewlyLitLamp) = (true, Mission.Id);
        }

        if (_isVictory && rescuees.Count > 0)
            Pipeline.ExecuteCommand(new AddRescueesCommand(combat, Player));
        var rescueesGained = Player.GetItemAmount(CurrencyHelpers.Rescuee) - rescueesBefore;
        if (_isVictory && Player.UnclaimedInfestedSite is { IsStoryline: true })
            Pipeline.ExecuteCommand(new ClaimCompletionRewardCommand(Player));
        StoryManager.Instance.Event(_isVictory ? GameEvent.CombatVictory : GameEvent.CombatLost, _isVictory ? Mission : null);

        // A tournament pays after its last stage, a site once it is left.
        _skipVictoryRewardOpen = Mission.IsTournamentMission
            ? Mission.Tier < Mission.TierCount
            : type == MissionType.InfestedSite && Mission.IsCompleted() && !Mission.IsStoryline;
        var talents = GetParent<CombatState>().TriggeredTalents;
        // Whatever still stood below would take the results along when it closes, and nothing would lead on.
        PopupManager.Instance.Open<MissionEndPopup>(PopupManager.OpenFlags.CloseOthers, popup =>
        {
            var storylineMission = Mission.IsStoryline ? Ged.Instance.StorylineLookup.GetMissionByUid(Mission.StorylineMissionUid) : null;
            popup.HasFled = combat.Flee;
            popup.WasNobodySaved = rescuees.Count == 0 && combat.Rescuees is { Count: > 0 };
            popup.Initialize(
                Pipeline, Player, rescuees, _isVictory, Mission, storylineMission, _globalState.GuildQuestController.GetMissionEndPopupQuests(), talents,
                companions, rescueesGained);
            Action goOn = !_isVictory ? Exit
                : Mission.IsTournamentMission && Mission.Tier >= Mission.TierCount ? OpenStagesCleared
                : storylineMission is { IsFinale: true } && Mission.IsCompleted() ? () => OpenChapterEnd(storylineMission)
                : OnVictoryClosed;
            popup.CloseButton.Clicked.Clear();
            popup.CloseButton.Clicked.Listen(() =>
            {
                // What comes next may need a moment, and whoever presses again meanwhile would lose it.
                popup.CloseButton.Clicked.Clear();
                goOn();
            });
        });
        var averageFps = (int)MathF.Round(GetParent<CombatState>().FpsStatistics.Fps);
        Pipeline.ExecuteCommand(new EndCombatCommand(Player, averageFps));
        // A fight for the cup wasn't chosen on the map.
        _globalState.MapSessionState.ShowReturnFromCombatActivitiesOnMap = !Mission.IsTournamentMission;
        yield return null;
    }

    protected internal override IEnumerator OnExit()
    {
        PopupManager.Instance.CloseAll();
        _recorder?.PurgeVideoFilesFromDisk();
        _globalState.GuildQuestController.FlushMissionEndPopupMessages();
        _globalState.GuildQuestController.ShowProgressInMissionEndPopupMessage = false;
        yield return null;
    }

    /// <summary>As the map does elsewhere: Escape closes what the player has opened over the results or their chest.</summary>
    private static IEnumerator AnswerEscape()
    {
        while (true)
        {
            yield return null;
            if (World.Current.Use<InputService>().WentDown(Key.Escape) && !PopupManager.Instance.Close<Tooltip>() && PopupManager.Instance.FindTopmostPopup() is { } top)
                ButtonSound.FindCross(top)?.Click();
        }
    }

    private static void OpenCurtain() => PopupManager.Instance.OpenHud<TransitionHUD>(curtain => curtain.Init(0, 0, 4, 2.5f));

    private ModelCommand CreateEndCommand(MissionType type) => type switch
    {
        MissionType.InfestedSite => new EndInfestedMissionCommand(Player, _isVictory, _arEnabled),
        MissionType.RaiderBase => new EndRaiderBaseMissionCommand(Player, _isVictory, _arEnabled),
        MissionType.Bait when Mission.IsTournamentMission => new EndTournamentMissionCommand(Player, isVictory: true),
        MissionType.Bait => new EndBaitMissionCommand(Player, isVictory: true, _arEnabled, Player.BaitSharedRegionId),
        _ => new EndEncounterMissionCommand(Player, _isVictory, _arEnabled),
    };

    /// <summary>Those of a tournament's attempt, up to the stage that was just fought.</summary>
    private List<int> GetStageScores(CombatModel combat) =>
        Tournament is not { } tournament ? []
        : [.. Enumerable.Range(1, Mission.Tier - 1).Select(stage => Player.GetTournamentAttemptStageScore(Ged.Instance.TournamentLookup, tournament, stage)), (int)combat.Score];

    private void OpenStagesCleared() => PopupManager.Instance.Open<TournamentAllStagesClearedPopup>(PopupManager.OpenFlags.CloseOthers, popup => popup.Initialize(
        () => OpenRewards(PopupManager.OpenFlags.CloseOthers, collectAllRewards: true),
        _stageScores, _stageScores.Aggregate(0, MathHelper.SafeSum),
        Tournament is { } tournament ? Player.GetTournamentLoadOut(tournament)?.Companions ?? [] : []));

    private void OpenChapterEnd(StorylineChapterMission mission) => PopupManager.Instance.Open<StorylineChapterEndPopup>(
        PopupManager.OpenFlags.CloseOthers, popup => popup.Initialize(Player, mission, OnVictoryClosed));

    private void OnVictoryClosed()
    {
        if (_skipVictoryRewardOpen)
            Exit();
        else
            OpenRewards(PopupManager.OpenFlags.CloseOthers, collectAllRewards: false);
    }

    private void OpenRewards(PopupManager.OpenFlags flags, bool collectAllRewards)
    {
        if (Player.AwardedRewards.Exists(UnclaimedRewards.IsFromHere))
            PopupManager.Instance.Open<RewardPopup>(flags, popup =>
            {
                popup.Initialize(Pipeline, Player, OpenSharePopup, RewardPopupType.Basic, collectAllRewards, UnclaimedRewards.IsFromHere);
                // The player has just asked for it with the button below the results.
                popup.OpenOnArrival();
            });
        else
            OpenSharePopup();
    }

    /// <summary>Goes on at once where the fight wasn't filmed.</summary>
    private void OpenSharePopup()
    {
        var recorder = _recorder;
        _recorder = null;
        if (recorder == null)
            Exit();
        else
            recorder.WhenWritten(() => Offer(recorder));
    }

    private void Offer(DesktopScreenRecordController recorder)
    {
        if (File.Exists(recorder.VideoPath))
            PopupManager.Instance.Open<ShareMissionPopup>(PopupManager.OpenFlags.CloseOthers, popup => popup.Initialize(Pipeline, Player, recorder, Exit));
        else if (recorder.Problem is { } problem)
            Keepsake.Tell("Share.Failed", problem, Exit);
        else
            Exit();
    }

    private void Exit()
    {
        var story = StoryManager.Instance;
        var site = Player.UnclaimedInfestedSite;
        if (site is { IsStoryline: false })
        {
            Pipeline.ExecuteCommand(new ClaimCompletionRewardCommand(Player));
            // Without a chest it can't be claimed, and would be cleared for ever.
            if (Player.UnclaimedInfestedSite == null)
            {
                PopupManager.Instance.Open<InfestedSiteCompletePopup>(PopupManager.OpenFlags.CloseOthers, popup => popup.Initialize(
                    site.TierCount, () => OpenRewards(PopupManager.OpenFlags.Default, collectAllRewards: true), Pipeline, Mission.Type));
                return;
            }
        }

        OpenCurtain();
        if (Mission.IsTournamentMission)
        {
            StateManager.Instance.ApplyStateTransition("tournament");
            return;
        }

        var goesOn = site != null || story.IsCheckpointPassed(Checkpoint.TutorialIntroCompleted);
        _globalState.DialogueData = DialogueData.CreateUnheard(Ged.Instance.StorylineLookup, Player);
        if (_globalState.DialogueData.IsValid && Player.StorylineProgress!.CurrentMissionExistence == StorylineMissionExistence.ComingInTheFuture)
            StorylineRating.Request();

        StateManager.Instance.ApplyStateTransition(
            goesOn ? _globalState.DialogueData.IsValid ? "dialogue" : "map"
            : !story.IsCheckpointPassed(Checkpoint.Combat103Introduced) ? "retryCombat"
            : !story.IsCheckpointPassed(Checkpoint.GuildBoardTasksContextTutorialIntroCompleted) && BoardChapter.HasBoard ? "quests"
            : "map");
    }
}
