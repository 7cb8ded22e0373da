namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks for the shared model of a region and for all that happens to it.</summary>
public sealed class LoadRegionCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid BrokerId;
    public ModelRef<PlayerModel> Player = null!;

    public LoadRegionCommand() { }

    public LoadRegionCommand(PlayerModel player, Guid brokerId)
    {
        Player = new ModelRef<PlayerModel>(player);
        BrokerId = brokerId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        if (SocialHelpers.AreSharedRegionsEnabled(Player.Ref, context.GetGed()))
            context.LoadSharedModel(BrokerId);
    }
}
