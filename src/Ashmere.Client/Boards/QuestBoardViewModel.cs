namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;

/// <summary>The guild's board: how far it is, what waits on it, and why there may be none.</summary>
public sealed partial class QuestBoardViewModel : ViewModelBase
{
    private const string DefaultBackgroundName = "DefaultQuestPopupBackground", BackgroundNamePrefix = "QuestPopupBackground_";

    private readonly GuildQuestController _controller;
    private readonly PlayerController _playerController;
    private readonly PlayerInfoController _playerInfoController;
    private readonly QuestPopup _questPopup;
    private readonly GuildController _guildController;
    private bool _challengeOverlayDismissed;

    public QuestBoardViewModel(
        GuildQuestController controller, QuestPopup questPopup, PlayerInfoController playerInfoController, GuildController guildController,
        PlayerController playerController)
    {
        (_controller, _questPopup, _playerInfoController, _guildController, _playerController) =
            (controller, questPopup, playerInfoController, guildController, playerController);
        CurrentTierView = new QuestTierView(controller, questPopup.BoardIndex, controller.Pipeline.Time);
        Tasks = (Board?.CurrentTasks ?? CreateMockedTasks()).ConvertAll(task => new QuestBoardTaskView(task, controller, playerInfoController, questPopup));
    }

    /// <summary>In the board's order; without one they only fill the page behind the reason why.</summary>
    public List<QuestBoardTaskView> Tasks { get; }

    /// <summary>Null while the page tells of the whole board.</summary>
    public QuestBoardTaskView? SelectedTask { get; private set; }

    /// <summary>Never null: what isn't chosen is bound all the same.</summary>
    public QuestBoardTaskView ShownTask => SelectedTask ?? Tasks[0];

    /// <summary>What is nearly done, or else what comes first: something to begin with.</summary>
    public QuestBoardTaskView NearestTask => Tasks.Where(IsOpen).MaxBy(task => task.CompletedAmount) ?? Tasks[0];

    public bool HasOpenTask => Board != null && Tasks.Exists(IsOpen);

    public QuestTierView CurrentTierView { get; }

    public bool IsPlayerInGuild => Player.GuildId != Guid.Empty;
    public bool ShowJoinAGuildOverlay => IsEnabled && !IsPlayerInGuild;

    /// <summary>Guilds open with a level.</summary>
    public bool MayJoinGuild => SocialHelpers.IsGuildJoinEnabled(Player, Ged.Instance);

    public string WhenGuildsOpen => GameFeatureManager.GetHowToUnlockText(GameFeature.GuildJoinEnabled);

    public bool ShowLoadingIndicator => !IsEnabled || (IsPlayerInGuild && !_controller.IsLoaded);
    public bool AreLeaderboardsEnabled => !string.IsNullOrEmpty(Board?.LeaderboardId);

    public string SeasonName => Board == null ? ""
        : string.IsNullOrEmpty(Board.SeasonId) ? Text("GuildQuest.NoSeason") : GuildQuestClientHelpers.GetSeasonTitle(Board.SeasonId);

    /// <summary>Tells the season: what was published for it, or else what came with the game.</summary>
    public Sprite? Background => Board is not { SeasonId: { Length: > 0 } season } ? GetPublished(DefaultBackgroundName)
        : GetPublished(BackgroundNamePrefix + season) ?? GetPublished(DefaultBackgroundName) ?? GuildQuestClientHelpers.GetSeasonGround(season);

    /// <summary>Which week of the season it is.</summary>
    public string SeasonBoardProgress =>
        IsTutorialGuild ? Text(_guildController.GuildName) : _controller.IsRunning() ? TellWeek("GuildQuest.SeasonBoardProgress") : TellWeek("GuildQuest.WeekXEnded");

    public bool HasWeeks => !IsTutorialGuild && !string.IsNullOrEmpty(Board?.SeasonId);

    public string BoardTitle => IsTutorialGuild ? "" : Text("GuildQuest.Board.TierTitle", CurrentTierView.Tier);

    /// <summary>What the tier's boards lead to; empty at the top.</summary>
    public string NextTier =>
        Board is { IsFakeBoard: false, TierLevel: var tier } && tier < QuestHelpers.GetHighestTier(Ged.Instance, _controller.Pipeline.Time)
            ? Text("GuildQuest.NextTier", tier + 1) : "";

    /// <summary>The first board waits for its players.</summary>
    public bool HasTimer => !IsTutorialGuild;

    public string BoardTimer => _controller.IsRunning() ? _controller.GetStylizedTimeLeft() : _controller.GetTimeToNextStart();

    // What the foot of the page tells of. One at a time.
    public bool IsActiveChallengeDetail => SelectedTask == null && Board != null && !IsActiveCompletedBoardClaim && !IsActiveCompletedBoardClaimInfo && !IsActiveCollectedBoard;
    public bool HasSelection => SelectedTask != null;
    public bool IsActiveCompletedBoardClaim => SelectedTask == null && CurrentTierView.ShowClaim;

    /// <summary>All is done, but the board's own chest comes after all others.</summary>
    public bool IsActiveCompletedBoardClaimInfo => SelectedTask == null && _controller.IsCompleted(Index) && !_controller.HasCollected(Index)
        && !_controller.IsBoardRewardNotAvailableForJoiningPlayer(Index) && !CurrentTierView.ShowClaim;

    public bool IsActiveCollectedBoard => SelectedTask == null && _controller.IsRunning() && _controller.IsCompleted(Index) && _controller.HasCollected(Index)
        && !_controller.IsBoardRewardNotAvailableForJoiningPlayer(Index);

    /// <summary>The player may have had the board's chest in another guild, while this one still has tasks before it.</summary>
    public bool IsBoardRewardCollected => _controller.HasCollected(Index);

    public string BoardDescription => Board is not { } board ? ""
        : _controller.IsRunning() ? IsBoardRewardCollected ? CurrentTierView.CompletedTasksText : Text(
            "GuildQuest.BoardDescription", board.GetCompletableTasksAmount(Index) - board.GetCompletedNonRewardTasksAmount(Index),
            TextHelpers.WithinSentence(CompletionReward))
        : Text("GuildQuest.ChallengeEnded");

    /// <summary>The chest for the whole board.</summary>
    public string CompletionReward => CompletionGacha is { DisplayName: { Length: > 0 } name } ? Text(name) : "";

    public Sprite? BoardRewardItemsImage => CompletionGacha is { } gacha ? SpriteDefinitions.Instance.Get(gacha.ChestObject) : null;
    public string BoardRewardItemsCardAmount => _controller.GetBoardRewardDescription(Index);

    /// <summary>The rare cards that it holds for sure.</summary>
    public string BoardRewardItemsDescription =>
        Board is { } board && !IsBoardRewardCollected ? _controller.GetRewardGuaranteeDescription(board.GachaId, board.GachaLevels[Index]) : "";

    /// <summary>A board of nothing but chests never begins.</summary>
    public float TotalProgressSlider => Board?.GetCompletableTasksAmount(Index) is > 0 and var all ? Board.GetCompletedNonRewardTasksAmount(Index) / (float)all : 0;

    public string TotalProgress => Text("GuildQuest.TotalProgress", (TotalProgressSlider * 100).ToString("0.#", Localization.Instance.Culture));

    /// <summary>A lesson is about the squares, and not about what stands over them.</summary>
    public bool IsUpperTutorialDimmerActive => StoryManager.Instance.IsRigged(RiggedFeature.CustomUpperUIDimmerEnabled);

    /// <summary>A lesson is about what stands over the squares.</summary>
    public bool IsLowerTutorialDimmerActive => StoryManager.Instance.IsRigged(RiggedFeature.CustomLowerUIDimmerEnabled);

    /// <summary>A lesson is about what the whole board brings.</summary>
    public bool IsCompletionRewardTutorialActive => StoryManager.Instance.IsRigged(RiggedFeature.QuestBoardCompletionRewardStepInProgress);

    public bool AreSquaresDimmed => IsCompletionRewardTutorialActive || IsFootDimmed;

    /// <summary>A lesson is about something else, or there is nothing to do on the board.</summary>
    public bool IsFootDimmed => IsLowerTutorialDimmerActive || ShowJoinAGuildOverlay || IsSocialCooldownActive || ShowChallengeEndOverlay;

    /// <summary>Between two weeks.</summary>
    public bool ShowChallengeEndOverlay => Board != null && !_controller.IsRunning() && !IsTutorialGuild && !_challengeOverlayDismissed
        && !StoryManager.Instance.IsRigged(RiggedFeature.ChallengeEndOverlayDisabled);

    public string ChallengeOverTitle => string.IsNullOrEmpty(Board?.SeasonId) ? Text("GuildQuest.ChallengeOverNoSeasonTitle") : TellWeek("GuildQuest.ChallengeOverTitle");

    /// <summary>Whoever has done the first board of all learns when there is another: no level opens it before his own town.</summary>
    public string AfterFirstBoard => _controller.GuildQuest?.SeasonId != QuestBoardModel.TutorialSeasonId ? ""
        : $"{Text("ButtonTray.NextBoard")}: {Text("Feature.OpensInTown")}";

    /// <summary>Empty at the end of the calendar.</summary>
    public string NextBoard => _controller.GetNextStartUTC() == long.MaxValue ? "" : Text("QuestPopup.NextBoard", _controller.GetTimeToNextStart());

    /// <summary>Whoever has just changed guilds may look, but nothing that he does counts.</summary>
    public bool IsSocialCooldownActive => IsPlayerInGuild && SocialCooldownTimeLeft > 0;

    public long SocialCooldownTimeLeft =>
        long.Max(0, Player.SocialCooldownStartTimestamp + Ged.Instance.GetConfig<long>("Guild.Join.CooldownGuildBoard") - _controller.Pipeline.Time);
    public string SocialCooldownTimeLeftFormatted => Text("QuestPopup.Cooldown", DateTimeHelpers.LocalizeTime(SocialCooldownTimeLeft));

    private PlayerModel Player => _controller.Player;
    private QuestBoardModel? Board => _controller.GuildQuest;
    private int Index => _questPopup.BoardIndex;
    private bool IsEnabled => SocialHelpers.AreQuestBoardsEnabled(Player, Ged.Instance);
    private bool IsTutorialGuild => _guildController.IsTutorialGuild();

    private Gacha? CompletionGacha => Board is { } board ? Ged.Instance.FindGacha(board.GachaId, board.GachaLevels[Index]) : null;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "SelectTask":
                SelectTask((QuestBoardTaskView)item!);
                break;
            case "ContributorClick":
                ShowContributor((QuestTaskLeaderboardEntryViewModel)item!);
                break;
            case "CollectBoard":
                CollectBoard();
                break;
            case "DismissChallengeEndOverlay":
                _challengeOverlayDismissed = true;
                break;
            // The first board of all knows neither tiers nor seasons.
            case "OpenRewardsView" when IsTutorialGuild:
                LessonGuide.Refuse("Tutorial.BoardChestClosed");
                break;
            case "OpenTiers" or "OpenLeaderboard" when IsTutorialGuild:
                LessonGuide.Refuse();
                break;
            case "OpenTiers" when Board != null:
                SelectNone();
                PopupManager.Instance.Open<QuestTiersPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Init(_controller, _guildController));
                break;
            case "OpenRewardsView" when Board != null:
                SelectNone();
                QuestTierRewardsPopup.Open(_controller, CurrentTierView.Tier);
                break;
            case "OpenLeaderboard" when Board != null:
                SelectNone();
                QuestBoardLeaderboardPopup.Open(_controller, _guildController, _playerInfoController);
                break;
            case "OpenTiers" or "OpenRewardsView" or "OpenLeaderboard":
                break;
            case "OpenSocial":
                OpenSocial();
                break;
            default:
                throw new NotImplementedException("Event not implemented: " + action);
        }
    }

    /// <summary>As if the page had just opened.</summary>
    public void Reset()
    {
        _challengeOverlayDismissed = false;
        SelectNone();
    }

    public void SelectNone()
    {
        var wasExplained = SelectedTask != null;
        SelectedTask = null;
        ShowContributors(null);
        Tasks.ForEach(task => task.QuestHighlight = task.QuestTaskDimmed = false);
        MarkDirty();
        if (wasExplained)
            StoryManager.Instance.Event(GameEvent.GuildBoardTooltipClosed, null);
    }

    private static bool IsOpen(QuestBoardTaskView task) => task is { IsRewardTask: false, QuestTaskComplete: false };

    private static Sprite? GetPublished(string id) =>
        SpriteDefinitions.Instance.GetData(id, SpriteCategory.Downloaded) is { } data ? data.DownloadedIcon?.Icon ?? data.SmallDownloadedIcon?.Icon : null;

    private static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);

    /// <summary>The first board of the game data.</summary>
    private static List<QuestBoardRunningTask> CreateMockedTasks() => [.. Ged.Instance.All<QuestBoardTask>().Take(25).Select((square, i) =>
    {
        var definition = QuestBoardTaskSnapshot.FromQuestBoardTask(square);
        definition.Board = square.Board.ConvertAll(QuestBoardTask_BoardSnapshot.FromQuestBoardTaskBoard);
        return new QuestBoardRunningTask
        {
            Id = i,
            TaskDefinition = definition,
            QuestDefinition = Ged.Instance.Find<Model.Content.GuildQuest>(square.QuestId) is { } quest ? GuildQuestSnapshot.FromGuildQuest(quest) : null,
        };
    })];

    private string TellWeek(string key) => Board is not { SeasonId: { Length: > 0 } season } ? ""
        : Text(key, QuestHelpers.GetSeasonBoardIndex(Ged.Instance, Board.StartedUTC, season) + 1, QuestHelpers.GetSeasonBoardCount(Ged.Instance, season));
}
