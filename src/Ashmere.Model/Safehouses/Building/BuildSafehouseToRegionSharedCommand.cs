namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes a safehouse into the region, unless another one stands too close.</summary>
public sealed class BuildSafehouseToRegionSharedCommand : SharedCommand
{
    public SafehouseModel Safehouse = null!;
    public string TokenId = null!;
    public int TokenAmount;
    public ModelRef<PlayerModel> Player = null!;
    public int MinPlacementDistanceMeters;
    public long CommandTime;
    public List<SafeHouseEvacuationInfo> EvacuationInfos = [];

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<SharedRegionModel>(nameof(BuildSafehouseToRegionSharedCommand)) is not { } region)
            return;
        Safehouse.OwnerId = context.SenderId.ToString();
        if (CheckSafehouseProximity(context, region))
        {
            Safehouse.Id = region.GetNextSafehouseId();
            region.Safehouses.Add(Safehouse);
        }
        else
            context.SendTrustedCommand(
                new RollbackSafehouseTokenConsumptionTrustedCommand
                {
                    Player = Player, TokenId = TokenId, TokenAmount = TokenAmount,
                },
                false);
    }

    /// <summary>Two players may build at the same moment, so only the region can tell who was first.</summary>
    private bool CheckSafehouseProximity(SharedCommandContext context, SharedRegionModel region)
    {
        var log = context.VexoContext.LoggingService;
        log.Debug(() => $"Placing new safe house to {Safehouse.Longitude}, {Safehouse.Latitude}");
        log.Debug(() => $"Min distance is {MinPlacementDistanceMeters} m");
        log.Debug(() => $"{region.Safehouses.Count} existing safe houses");
        log.Debug(() => $"Command time is {CommandTime}");
        var position = new GeoCoordinates(Safehouse.Longitude, Safehouse.Latitude);
        foreach (var other in region.Safehouses)
        {
            if (EvacuationInfos.Find(info => info.Level == other.Level) is not { } info)
            {
                log.Debug(() => $"Unable to find evac info for safehouse level {other.Level} - ignoring");
                continue;
            }

            var name = $"Safe house {other.Id} at {other.Longitude}, {other.Latitude}";
            var expiry = other.EvacuationStartedTime + info.EvacuationInMinutes * TimeSpan.MillisecondsPerMinute;
            if (expiry < CommandTime)
            {
                log.Debug(() => $"{name} has expired at {expiry}");
                continue;
            }

            var distance = new GeoCoordinates(other.Longitude, other.Latitude).DistanceTo(position);
            log.Debug(() => $"{name} expires at {expiry} - distance {distance}");
            if (distance < MinPlacementDistanceMeters)
                return false;
        }
        return true;
    }
}
