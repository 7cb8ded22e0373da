namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes one pending reward into the inventory.</summary>
public sealed class CollectRewardCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int RewardIndex;

    /// <summary>Whether it is a purchased one.</summary>
    public bool IsIAP;

    public CollectRewardCommand() { }

    public CollectRewardCommand(PlayerModel player, int rewardIndex, bool isIAP)
    {
        Player = new ModelRef<PlayerModel>(player);
        RewardIndex = rewardIndex;
        IsIAP = isIAP;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var analytics = context.AnalyticsManager;
        analytics.RegisterAnalyzable(player, null);
        var rewards = IsIAP ? player.UncollectedIAPs : player.AwardedRewards;
        if (RewardIndex >= rewards.Count)
            return;

        var reward = rewards[RewardIndex];
        analytics.Analytics.RecordField("context_id", reward.TransactionID);
        player.AddItems(
            context.ModelService, reward, context.GetGed(), analytics, context.Time, ItemAdditionFlags.UseSoftAndHardCaps);
        rewards.RemoveAt(RewardIndex);
        analytics.Scope.EndScope();
    }
}
