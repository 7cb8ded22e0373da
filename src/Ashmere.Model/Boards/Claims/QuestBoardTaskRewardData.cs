namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>What a square gives: an amount of an item, or a rolled reward.</summary>
public sealed class QuestBoardTaskRewardData
{
    public ClaimQuestBoardTaskData TaskData = null!;
    public string? RewardType;
    public int RewardAmount;
    public string? GachaId;
    public int GachaLevel;

    /// <summary>Gives it once, however often the board says so.</summary>
    internal void Give(ModelCommandContext context, ModelRef<PlayerModel> playerRef, int boardAmount)
    {
        var player = playerRef.Ref;
        var ged = context.GetGed();
        // The player can tell what he has claimed only of his current board.
        player.QuestBoardStatus.CheckQuestBoardState(TaskData.BoardId, boardAmount, TaskData.BoardStartTime, TaskData.TierLevel);
        if (TaskData.IsClaimed(player))
            return;
        player.QuestBoardStatus.SetClaimedQuestBoardTask(
            TaskData.TaskId, TaskData.BoardId, TaskData.BoardIndex, boardAmount, TaskData.BoardStartTime, TaskData.TierLevel,
            context.VexoContext.LoggingService);
        if (!string.IsNullOrEmpty(RewardType) && RewardAmount != 0)
            player.AddItem(
                context.ModelService, new ItemModel { Id = RewardType, Amount = RewardAmount }, ged, context.AnalyticsManager,
                context.Time, ItemAdditionFlags.UseSoftAndHardCaps, null, 0);
        else if (!string.IsNullOrEmpty(GachaId) && GachaLevel != 0)
        {
            var reward = context
                .CreateGachaGenerator(player, GachaId, GachaLevel, (int)context.Time, GachaSource.ClaimQuestBoardTask).GetGacha();
            player.AwardedRewards.Add(reward);
            UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(reward, ged), playerRef, context);
        }

        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData { QuestHooks = [QuestHook.CollectBoardReward], Count = 1 }, playerRef, context);
    }
}
