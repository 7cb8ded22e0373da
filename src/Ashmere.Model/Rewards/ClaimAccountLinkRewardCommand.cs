namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Rewards the player, once, for linking a platform's account.</summary>
public sealed class ClaimAccountLinkRewardCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public ClaimAccountLinkRewardCommand() { }

    public ClaimAccountLinkRewardCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (player.Blackboard.GetCounter(BlackboardModel.CounterAccountLinkRewardsClaimed, 0) > 0)
            throw new InvalidOperationException("Trying to recollect account link reward!");

        var gachaName = context.GetGed().GetConfig<string>("AccountLinking.LinkRewardGachaName");
        var reward = context.CreateGachaGenerator(player, gachaName, 1, 0, GachaSource.ClaimAccountLinkReward).GetGacha();
        if (reward.IsEmpty())
            return; // It can still be claimed once there is one.
        player.AwardedRewards.Add(reward);
        player.Blackboard.IncreaseCounter(BlackboardModel.CounterAccountLinkRewardsClaimed, 1);
    }
}
