namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;
using Korvane.Sdk.Core;

/// <summary>
/// The guild's board. A tier is played on three boards in a row, and the page shows the first one that the player has not
/// done with.
/// </summary>
public sealed partial class QuestPopup : PopupBase, INavigatedPage
{
    private GuildQuestController _controller = null!;
    private GuildController _guildController = null!;
    private PlayerController _playerController = null!;
    private PlayerInfoController _playerInfoController = null!;
    private QuestBoardViewModel? _viewModel;
    private (QuestBoardModel? Board, int Index, Guid Guild) _shown;
    private FrameRoutine? _upkeep, _loading;

    public string Transition => "quests";

    public MviController Controller { get; set; } = null!;

    /// <summary>Holds the squares, behind their template.</summary>
    public SceneObject TaskContainer { get; set; } = null!;

    /// <summary>From 0 to 2.</summary>
    public int BoardIndex { get; private set; }

    public bool ContentReady { get; private set; }

    private bool IsEnabled => SocialHelpers.AreQuestBoardsEnabled(_controller.Player, Ged.Instance);

    public void Initialize(GuildQuestController controller, PlayerInfoController playerInfoController, GuildController guildController, PlayerController playerController)
    {
        (_controller, _playerInfoController, _guildController, _playerController) = (controller, playerInfoController, guildController, playerController);
        Unfollow();
        ForgetLessons();
        controller.QuestBoardLoaded += RefreshContent;
        controller.QuestBoardCheckExecuted += OnSeasonChanged;
        controller.QuestBoardTaskUpdateExecuted += OnProgress;
        controller.SeasonEndRewardsAdded += OnSeasonChanged;
        controller.Pipeline.OnCommandExecuted += OnCommandExecuted;
        StoryManager.Instance.GameEventListeners += OnGameEvent;
        ResetWaits();
        if (IsEnabled)
            (_upkeep, _loading) = (StartRoutine(LazyUpdate()), StartRoutine(WatchLoading()));
        else
            PopupManager.Instance.Open<FeatureDisabledPopup>(
                PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive,
                popup => popup.Init(FeatureDisabledPopupMode.Social, guildController.Player, showContinueButton: false, onCloseCallBack: null));
    }

    public override void OnFocus()
    {
        base.OnFocus();
        RefreshContent();
    }

    public override void OnClose()
    {
        base.OnClose();
        StoryManager.Instance.Event(GameEvent.QuestPopupClosed, null);
        Unfollow();
        ResetWaits();
        _pendingRewards.Clear();
    }

    /// <summary>The player has tapped a square, and it tells what it wants.</summary>
    public bool IsTaskExplained => _viewModel?.SelectedTask != null;

    public void SelectNone()
    {
        _lighting?.Stop();
        _viewModel?.SelectNone();
    }

    private void Unfollow()
    {
        _upkeep?.Stop();
        _loading?.Stop();
        _controller.QuestBoardLoaded -= RefreshContent;
        _controller.QuestBoardCheckExecuted -= OnSeasonChanged;
        _controller.QuestBoardTaskUpdateExecuted -= OnProgress;
        _controller.SeasonEndRewardsAdded -= OnSeasonChanged;
        _controller.Pipeline.OnCommandExecuted -= OnCommandExecuted;
        StoryManager.Instance.GameEventListeners -= OnGameEvent;
    }

    private void RefreshContent()
    {
        if (_controller == null)
            return;
        TaskContainer.Active = true;
        BoardIndex = FindBoardIndex();
        // Twenty-five squares take a while, and most refreshes find the same ones.
        var content = (_controller.GuildQuest, BoardIndex, _guildController.GuildId);
        if (_viewModel == null || content != _shown)
        {
            _shown = content;
            _viewModel = new QuestBoardViewModel(_controller, this, _playerInfoController, _guildController, _playerController);
            Controller.Bind(_viewModel).WithUpdatesAfterCommands(_controller.Pipeline).WithUpdatesAfterSharedCommands(_controller.Pipeline)
                .WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
        }

        _viewModel.Reset();
        if (!OpenSeasonEndPopupIfNeeded())
        {
            // Who can't do anything on the board needn't hear of its season yet.
            if (_controller.GetNextStartUTC() == long.MaxValue || _viewModel is { IsSocialCooldownActive: false, ShowChallengeEndOverlay: false })
                OpenSeasonIntroPopupIfNeeded();
            else
                StoryManager.Instance.Event(GameEvent.GuildReminderEvent, null);
        }

        if (BoardIndex == _controller.GuildQuest?.BoardAmount - 1 && _controller.GuildQuest!.IsTierComplete()
            && (_controller.HasCollected(BoardIndex) || _controller.IsBoardRewardNotAvailableForJoiningPlayer(BoardIndex)))
        {
            s_log.Warn(() => "WARN: Quest board completed but player hasn't proceeded to the next tier. Proceeding now..");
            _controller.ProgressToOrLoadNextTier();
        }

        ContentReady = true;
        _controller.TriggerTutorialIfNecessary(BoardIndex);
    }

    private int FindBoardIndex()
    {
        if (_controller.GuildQuest is not { } board || _guildController.IsTutorialGuild())
            return 0;
        var index = 0;
        while (index < board.BoardAmount - 1
            && ((_controller.HasCollected(index) && _controller.IsCompleted(index)) || _controller.IsBoardRewardNotAvailableForJoiningPlayer(index)))
            index++;
        return index;
    }

    private IEnumerator LazyUpdate()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            _controller.CheckBoardAndSeasonState();
            // The guild may be another one by now, or none.
            if (_shown.Board != _controller.GuildQuest || _shown.Guild != _guildController.GuildId)
                RefreshContent();
        }
    }

    private void OnProgress() => _viewModel?.RefreshContributors();

    private void OnSeasonChanged() => OpenSeasonEndPopupIfNeeded();

    private void OnGameEvent(GameEvent gameEvent, object? parameters)
    {
        if (gameEvent == GameEvent.EnterPlayerProfile)
            SelectNone();
    }
}
