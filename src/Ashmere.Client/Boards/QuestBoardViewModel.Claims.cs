namespace Ashmere.UX.Popup;

using Ashmere.States;
using Korvane.Sdk.Audio;
using Korvane.Sdk.Core;

/// <summary>What a finger on the board does.</summary>
public sealed partial class QuestBoardViewModel
{
    /// <summary>A chest is on its way, and one is enough.</summary>
    private bool _collectingReward;

    private void SelectTask(QuestBoardTaskView view)
    {
        if (_collectingReward || Board == null || !GameFeatureManager.Instance.IsEnabled(GameFeature.CanClaimTask, tutorialOverrides: true))
            return;
        var task = view.Task;
        if (!_questPopup.IsAllowedByLesson(task))
        {
            SelectNone();
            return;
        }

        StoryManager.Instance.Event(GameEvent.GuildBoardTaskClicked, task.Id);
        var wasSelected = view == SelectedTask;
        SelectNone();
        if (_controller.IsCompleted(task, Index) && !_controller.HasCollected(task, Index))
        {
            if (task.IsRewardTask)
                CollectChest(task);
            else
                CollectTasks([task], Index);
            return;
        }

        if (wasSelected)
            return;
        SelectedTask = view;
        var needed = task.IsRewardTask ? _controller.GetTasksNeededForCompletion(task) : [];
        foreach (var other in Tasks)
        {
            other.QuestHighlight = other == view || (needed.Contains(other.Task) && !other.QuestTaskComplete);
            other.QuestTaskDimmed = !other.QuestHighlight;
        }

        ShowContributors(task);
    }

    /// <summary>The tasks that the chest waited for bring something too.</summary>
    private void CollectChest(QuestBoardRunningTask chest)
    {
        var needed = _controller.GetTasksNeededForCompletion(chest).FindAll(task => !_controller.HasCollected(task, Index));
        CollectTasks([.. needed, chest], Index);
        _collectingReward = CurrentTierView.IsClaimingReward = true;
        _questPopup.WaitForRewardAndOpenPopup(needed.Count > 0 ? _questPopup.CollectMultipleDelay : 0, () => _collectingReward = CurrentTierView.IsClaimingReward = false);
    }

    private void CollectTasks(List<QuestBoardRunningTask> tasks, int boardIndex)
    {
        if (tasks.Count > 1 && FeatureUnlock.IsEnabled(_controller.Player, Ged.Instance, GameFeature.BatchQuestBoardTasks))
            _controller.CollectTaskBatch(tasks, boardIndex);
        else
            tasks.ForEach(task => _controller.CollectTask(task, boardIndex));
        foreach (var task in tasks.Where(task => !task.IsRewardTask))
        {
            var reward = task.TaskDefinition.Board[boardIndex];
            var from = _questPopup.GetTaskViewPosition(Tasks.FindIndex(view => view.Task == task));
            if (_playerController.InventoryLookup.HasItem(reward.RewardType ?? ""))
                _questPopup.RewardGuildBoardTask(reward.RewardType!, reward.RewardAmount, from);
            else
                _questPopup.AddOnGiveQuestBoardTaskCommandPendingReward(reward, from);
        }

        AudioEventManager.Instance.PlayEvent("UI/CollectTask");
    }

    private void CollectBoard()
    {
        var index = Index;
        if (Board is not { } board || _controller.IsClaimingBoard || !_controller.IsCompleted(index) || !_controller.HasCollectedRewardTasks(index))
            return;
        SelectNone();
        var isClaimed = _controller.HasCollected(index) || _controller.IsBoardRewardNotAvailableForJoiningPlayer(index);
        if (IsTutorialGuild && isClaimed)
            return;
        if (!IsTutorialGuild && index == board.BoardAmount - 1)
        {
            if (isClaimed)
                _controller.ProgressToOrLoadNextTier();
            else
                _controller.WaitForFinalBoardReward();
        }

        if (!isClaimed)
        {
            CollectTasks(board.CurrentTasks.FindAll(task => !task.IsRewardTask && !_controller.HasCollected(task, index)), index);
            _controller.CollectBoard(index);
        }

        // What else was claimed flies first.
        FrameRoutineRunner.Instance.StartRoutine(Celebrate(board, index, isClaimed));
    }

    private IEnumerator Celebrate(QuestBoardModel board, int index, bool isClaimed)
    {
        if (!isClaimed)
            yield return Wait.Seconds(1);
        if (_questPopup.IsChestForMap)
            yield break;
        var name = IsTutorialGuild ? Text(_guildController.GuildName) : _guildController.GuildName;
        PopupManager.Instance.Open<QuestBoardCompletePopup>(PopupManager.OpenFlags.SortOnTop, popup =>
            popup.Init(_controller, board, index, name, isClaimed, _playerInfoController, isClaimed ? Close : () => _questPopup.WaitForRewardAndOpenPopup(0, Close)));

        static void Close() => PopupManager.Instance.Close<QuestBoardCompletePopup>();
    }

    private void OpenSocial()
    {
        SelectNone();
        PopupManager.Instance.Get<SocialWidget>(widget => widget.DefaultMode = SocialWidget.SocialMode.Search);
        StateManager.Instance.ApplyStateTransition("social");
    }
}
