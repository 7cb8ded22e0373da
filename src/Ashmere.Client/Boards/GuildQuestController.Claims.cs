namespace Ashmere.GuildQuest;

/// <summary>What the player takes from the board.</summary>
public sealed partial class GuildQuestController
{
    public void CollectTask(QuestBoardRunningTask task, int boardIndex)
    {
        if (GuildQuest is not { } board)
            return;
        ReportClaim(isLast: ClaimableCount < 2);
        var claim = CreateClaim(board, task, boardIndex);
        Pipeline.ExecuteCommand(FeatureUnlock.IsEnabled(Player, Ged.Instance, GameFeature.BatchQuestBoardTasks)
            ? new ClaimQuestBoardTaskBatchCommand(Player, [claim])
            : new ClaimQuestBoardTaskCommand(Player, claim));
    }

    /// <summary>Only where tasks are claimed in batches.</summary>
    public void CollectTaskBatch(List<QuestBoardRunningTask> tasks, int boardIndex)
    {
        if (GuildQuest is not { } board)
            return;
        tasks.ForEach(_ => ReportClaim(isLast: tasks.Count >= ClaimableCount));
        Pipeline.ExecuteCommand(new ClaimQuestBoardTaskBatchCommand(Player, tasks.ConvertAll(task => CreateClaim(board, task, boardIndex))));
    }

    public void CollectBoard(int boardIndex)
    {
        if (GuildQuest is not { } board)
            return;
        IsClaimingBoard = true;
        Pipeline.ExecuteCommand(new ClaimQuestBoardCommand(Player, board, boardIndex));
        StoryManager.Instance.Event(GameEvent.QuestBoardRewardClaimed, null);
    }

    private static void ReportClaim(bool isLast)
    {
        StoryManager.Instance.Event(isLast ? GameEvent.AllClaimableQuestBoardRewardsClaimed : GameEvent.QuestBoardRewardClaimed, null);
        if (isLast)
            ExternalAnalytics.Current.GuildQuestCompleted();
    }

    private static ClaimQuestBoardTaskData CreateClaim(QuestBoardModel board, QuestBoardRunningTask task, int boardIndex) => new()
    {
        TaskId = task.Id, BoardId = board.BoardId, BoardIndex = boardIndex, BoardStartTime = board.StartedUTC, TierLevel = board.TierLevel,
    };

    private void OnCommandExecuted(IModelCommand command)
    {
        if (command is RequestPushNotificationToGuildTrustedCommand { Request: { } request })
            SendPushNotification(request);
        if (_waitingForFinalBoardReward && command is GiveQuestBoardRewardCommand)
        {
            ProgressToOrLoadNextTier();
            _waitingForFinalBoardReward = false;
        }

        ReplaceStaleUpdaters();
        if (command is ExecuteQuestLeaderboardUpdateTrustedCommand update)
            _pendingLeaderboardRequests.Remove(update.UpdateId);
    }

    private void SendPushNotification(GuildPushNotificationRequest request)
    {
        if (request.PushType != GuildPushNotificationRequest.NotificationType.BoardCompleted)
        {
            s_log.Error(() => "Unsupported NotificationType for GuildPushNotificationRequest. Not sending any pushes.");
            return;
        }

        string title = Text("GuildQuest.PushNotifications.BoardCompleted.TitleOnAndroid"), message = Text("GuildQuest.PushNotifications.BoardCompleted.Message");
        s_log.Info(() => $"Requesting push notification {request.Id}: AndroidTitle: \"{title}\", Message: {message}");
        Pipeline.ExecuteCommand(new SendRequestedPushNotificationToGuildCommand(Player, request.Id, message, title, iosBadge: 1));
    }
}
