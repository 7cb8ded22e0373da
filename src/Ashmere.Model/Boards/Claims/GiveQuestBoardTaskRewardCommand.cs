namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class GiveQuestBoardTaskRewardCommand : TrustedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int TaskId;
    public string? BoardId;
    public int BoardIndex;
    public int BoardAmount;
    public long BoardStartTime;
    public int TierLevel;
    public string? RewardType;
    public int RewardAmount;
    public string? GachaId;
    public int GachaLevel;

    public override void Execute(ModelCommandContext context) => new QuestBoardTaskRewardData
    {
        TaskData = new ClaimQuestBoardTaskData
        {
            TaskId = TaskId, BoardId = BoardId, BoardIndex = BoardIndex, BoardStartTime = BoardStartTime, TierLevel = TierLevel,
        },
        RewardType = RewardType,
        RewardAmount = RewardAmount,
        GachaId = GachaId,
        GachaLevel = GachaLevel,
    }.Give(context, Player, BoardAmount);
}
