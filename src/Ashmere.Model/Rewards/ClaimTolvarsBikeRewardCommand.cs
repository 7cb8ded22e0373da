namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Gives what the bike brings home from time to time.</summary>
public sealed class ClaimTolvarsBikeRewardCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public ClaimTolvarsBikeRewardCommand() { }

    public ClaimTolvarsBikeRewardCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!player.IsTolvarsBikeActive(context.Time))
            throw new InvalidOperationException(
                "Trying to claim tolvars bike reward while tolvars bike subscription is not active");
        if (!player.CanClaimTolvarsBikeReward(context.Time, ged))
            throw new InvalidOperationException(
                "Trying to claim tolvars bike reward while the reward cooldown is still active");

        var reward = context
            .CreateGachaGenerator(player, "DailyQuestTolvarsBikeGacha", 1, 0, GachaSource.ClaimTolvarsBikeReward)
            .GetGacha();
        if (reward.IsEmpty())
            return; // It can still be claimed once there is one.
        reward.AllowOverflow = true;
        player.AddItems(
            context.ModelService, reward, ged, context.AnalyticsManager, context.Time, ItemAdditionFlags.UseSoftAndHardCaps);
        player.ClaimTolvarsBikeRewardTimestamp = context.Time;
    }
}
