namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Has the shared model of a region made, where nobody came before.</summary>
public sealed class CreateSharedRegionCommand : ModelCommand, IReadOnlyModelCommand
{
    public string RegionId = null!;
    public ModelRef<PlayerModel> Player = null!;

    public CreateSharedRegionCommand() { }

    public CreateSharedRegionCommand(PlayerModel player, string regionId)
    {
        Player = new ModelRef<PlayerModel>(player);
        RegionId = regionId;
    }

    public override void Execute(ModelCommandContext context)
    {
        if (!SocialHelpers.AreSharedRegionsEnabled(Player.Ref, context.GetGed()))
            return;
        context.CreateSharedModel(new SharedRegionModel { Region = RegionId });
        context.AnalyticsManager.Analytics.RecordField("RegionId", RegionId);
    }
}
