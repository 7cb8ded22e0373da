namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class GiveQuestBoardTaskRewardBatchCommand : TrustedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<QuestBoardTaskRewardData> TaskRewardRewardData = [];
    public int BoardAmount;

    public override void Execute(ModelCommandContext context) =>
        TaskRewardRewardData.ForEach(reward => reward.Give(context, Player, BoardAmount));
}
