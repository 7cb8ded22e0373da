namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Remembers which regions the player saw lately.</summary>
public sealed class VisitRegionCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string RegionId = null!;

    public VisitRegionCommand() { }

    public VisitRegionCommand(PlayerModel player, string regionId)
    {
        Player = new ModelRef<PlayerModel>(player);
        RegionId = regionId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var regions = Player.Ref.VisitedRegions;
        var expiration = context.GetGed().GetConfig<int>("Map.RegionVisitExpirationMinutes") * 60000;
        if (!regions.TryGetValue(RegionId, out var region))
        {
            CleanupVisitedRegions(context.Time, expiration, context.ModelService);
            region = context.ModelService.Create<RegionModel>();
            region.Init(RegionId, context.Time);
            regions.Add(RegionId, region);
        }
        else if (region.VisitTimeUtcUnixMs + expiration < context.Time)
        {
            region.Init(RegionId, context.Time);
        }
    }

    private void CleanupVisitedRegions(long time, int regionVisitExpirationMs, IModelManager modelManager)
    {
        var regions = Player.Ref.VisitedRegions;
        foreach (var (id, region) in regions.Where(pair => pair.Value.VisitTimeUtcUnixMs < time - regionVisitExpirationMs).ToList())
        {
            modelManager.Delete(region);
            regions.Remove(id);
        }
    }
}
