namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Puts a bait on the map, for everybody nearby.</summary>
public sealed class BuildBaitToRegionCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid RegionId;

    /// <summary>The id that the bait will probably get.</summary>
    public long BaitId;

    public double Latitude;
    public double Longitude;
    public string BaitItemId = null!;
    public bool IsTutorialBait;

    public BuildBaitToRegionCommand() { }

    public BuildBaitToRegionCommand(
        PlayerModel player, Guid regionId, long baitId, double latitude, double longitude, string baitItemId, bool isTutorialBait)
    {
        Player = new ModelRef<PlayerModel>(player);
        RegionId = regionId;
        BaitId = baitId;
        Latitude = latitude;
        Longitude = longitude;
        BaitItemId = baitItemId;
        IsTutorialBait = isTutorialBait;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.AreSharedRegionsEnabled(player, ged))
            return;
        var item = player.GetItem(BaitItemId)
            ?? throw new InvalidOperationException(
                $"Can't build bait. Selected bait ({BaitItemId}) not found in player's inventory.");
        if (item.Amount < 1)
            throw new InvalidOperationException("Can't build bait, count less than 1");
        var bait = ged.Get<Item>(BaitItemId);
        if (bait.Type != ItemType.Bait)
            throw new InvalidOperationException($"Can't build bait. {BaitItemId} is no bait.");
        var difficulty = BaitHelpers.GetBaitDifficultyById(ged, BaitItemId);
        var command = new BuildBaitToRegionSharedCommand
        {
            Bait = new BaitModel(Longitude, Latitude, Guid.Empty, BaitItemId, null, context.Time, difficulty),
            CurrentTime = context.Time,
        };
        foreach (var row in ged.Where<Item>(row => row.Type == ItemType.Bait))
            if (ged.Find<MissionSubtype>(row.Id) != null)
                command.BaitDurations[row.Id] =
                    (int)BaitHelpers.GetBaitDuration(ged, BaitHelpers.GetBaitDifficultyById(ged, row.Id));

        var analytics = context.AnalyticsManager;
        analytics.RegisterAnalyzable(item, null);
        player.ConsumeItem(new ItemModel { Id = BaitItemId, Amount = 1 });
        player.Blackboard.IncreaseCounter(BlackboardModel.CounterBaitsBuilt, 1);
        analytics.RegisterAnalyzable(command.Bait, null);
        analytics.Analytics.RecordField("RegionId", RegionId);
        analytics.Analytics.RecordField("BaitId", BaitId);
        context.PublishCommand(RegionId, command);
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData { QuestHooks = [QuestHook.DeployBait], Count = 1, BuildingTags = bait.Tags },
            Player,
            context);
    }
}
