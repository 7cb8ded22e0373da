namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Ends what <see cref="LoadRegionCommand"/> began.</summary>
public sealed class UnloadRegionCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid BrokerId;
    public ModelRef<PlayerModel> Player = null!;

    public UnloadRegionCommand() { }

    public UnloadRegionCommand(PlayerModel player, Guid brokerId)
    {
        Player = new ModelRef<PlayerModel>(player);
        BrokerId = brokerId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        if (SocialHelpers.AreSharedRegionsEnabled(Player.Ref, context.GetGed()))
            context.UnloadSharedModel(BrokerId);
    }
}
