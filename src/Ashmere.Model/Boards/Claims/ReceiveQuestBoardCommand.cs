namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>What a board that the player is done with still owed him: its chests, and what its squares bring in one bag.</summary>
public sealed class ReceiveQuestBoardCommand : TrustedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<QuestBoardTaskRewardData> Rewards = [];
    public int BoardAmount;

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var rewards = Rewards.FindAll(reward => reward.TaskData is not { } task || player.QuestBoardStatus.TryReceive(task, BoardAmount));
        var bag = new GachaModel(
            context.GetGed().GetConfig<string>("Gacha.TokenContainer"), 1, GachaSource.HandOverQuestBoard, context.Time, true);
        foreach (var reward in rewards.Where(reward => reward.RewardAmount > 0 && !string.IsNullOrEmpty(reward.RewardType)))
            bag.ApplyItem(new ItemModel { Id = reward.RewardType!, Amount = reward.RewardAmount, Level = 1 });
        if (!bag.IsEmpty())
            player.AwardedRewards.Add(bag);
        // Those of one kind would all hold the same with the same seed.
        var seed = (int)context.Time;
        foreach (var chest in rewards.Where(reward => reward.GachaLevel > 0 && !string.IsNullOrEmpty(reward.GachaId)))
            player.AwardedRewards.Add(
                context.CreateGachaGenerator(player, chest.GachaId!, chest.GachaLevel, seed++, GachaSource.HandOverQuestBoard).GetGacha());
    }
}
