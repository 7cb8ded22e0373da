namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes all pending rewards but the purchased ones into the inventory.</summary>
public sealed class CollectRewardsCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public CollectRewardsCommand() { }

    public CollectRewardsCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var analytics = context.AnalyticsManager;
        analytics.RegisterAnalyzable(player, null);

        // Each reward goes as soon as its items are there, so that a later one that fails can't give them twice.
        for (var rewards = player.AwardedRewards; rewards.Count > 0; rewards.RemoveAt(0))
            player.AddItems(
                context.ModelService, rewards[0], ged, analytics, context.Time, ItemAdditionFlags.UseSoftAndHardCaps);
        analytics.Scope.EndScope();
    }
}
