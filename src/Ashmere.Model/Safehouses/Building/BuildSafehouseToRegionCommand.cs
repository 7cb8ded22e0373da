namespace Ashmere.Model;

using System.Globalization;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Builds a safehouse from a token. The region has the last word, and gives the token back if it says no.</summary>
public sealed class BuildSafehouseToRegionCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid RegionId;
    public double Latitude;
    public double Longitude;
    public string SafehouseItemId = null!;

    /// <summary>Whether it is built from the token that a lesson gave.</summary>
    public bool IsTutorialSafehouse;

    public BuildSafehouseToRegionCommand() { }

    public BuildSafehouseToRegionCommand(
        PlayerModel player, Guid regionId, double latitude, double longitude, string safehouseItemId, bool isTutorialSafehouse)
    {
        Player = new ModelRef<PlayerModel>(player);
        RegionId = regionId;
        Latitude = latitude;
        Longitude = longitude;
        SafehouseItemId = safehouseItemId;
        IsTutorialSafehouse = isTutorialSafehouse;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.AreSharedRegionsEnabled(player, ged))
            return;
        var tokenId = IsTutorialSafehouse
            ? CurrencyHelpers.GetTutorialSafehouseIdForSafehouseId(SafehouseItemId) : SafehouseItemId;
        var token = player.GetItem(tokenId)
            ?? throw new InvalidOperationException(
                $"Can't build safehouse. Selected safehouse({SafehouseItemId}) not found in player's inventory.");
        var cost = IsTutorialSafehouse
            ? ged.GetConfig<int>("Safehouse.Tutorial.InitialCost") : ged.GetConfig<int>("Safehouse.InitialCost");
        if (token.Amount < cost)
            throw new InvalidOperationException(
                $"Can't build safehouse. Selected safehouse({SafehouseItemId}) amount is not enough.");
        var plan = ged.Get<Item>(SafehouseItemId);
        if (plan.Type != ItemType.Blueprint)
            throw new InvalidOperationException($"Can't build safehouse. {SafehouseItemId} is no blueprint.");
        var upgrades = ged.All<SafehouseUpgrade>();
        var command = new BuildSafehouseToRegionSharedCommand
        {
            Safehouse = new SafehouseModel(
                Longitude,
                Latitude,
                Guid.Empty,
                SafehouseItemId,
                null,
                context.Time,
                upgrades.First(upgrade => upgrade.Id == "1")),
            TokenId = tokenId,
            TokenAmount = cost,
            Player = Player,
            MinPlacementDistanceMeters = ged.Get<MissionPlacement>("Safehouse").MinPlacementDistance,
            CommandTime = context.Time,
            EvacuationInfos =
            [
                .. upgrades.Select(upgrade => new SafeHouseEvacuationInfo
                {
                    Level = int.Parse(upgrade.Id, CultureInfo.InvariantCulture),
                    EvacuationInMinutes = upgrade.EvacuationMinutes,
                }),
            ],
        };

        var analytics = context.AnalyticsManager;
        analytics.RegisterAnalyzable(token, null);
        analytics.Analytics.RecordField("RegionId", RegionId);
        player.ConsumeItem(new ItemModel { Id = tokenId, Amount = cost });
        player.Blackboard.IncreaseCounter(BlackboardModel.CounterSafehousesBuilt, 1);
        analytics.RegisterAnalyzable(command.Safehouse, null);
        context.PublishCommand(RegionId, command);
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData
            {
                QuestHooks = [QuestHook.CreateBuilding, QuestHook.BuildOrUpgradeSafehouse],
                Count = 1,
                BuildingTags = plan.Tags,
            },
            Player,
            context);
    }
}
