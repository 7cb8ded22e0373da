namespace Ashmere.Model;

using System.Globalization;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Brings survivors to a safehouse, for a reward at once.</summary>
public sealed class LeaveRescueesCommand : ModelCommand
{
    /// <summary>How many can be brought at a time.</summary>
    public const int MaxRescueeAmount = 5;

    public Guid RegionId;

    /// <summary>As the client knows it.</summary>
    public SafehouseModel Safehouse = null!;

    public ModelRef<PlayerModel> Player = null!;

    /// <summary>All who brought someone at the present level.</summary>
    public List<PlayerInbox> Contributors = [];

    public LeaveRescueesCommand() { }

    public LeaveRescueesCommand(PlayerModel player, Guid regionId, SafehouseModel safehouse, List<PlayerInbox> contributors)
    {
        Player = new ModelRef<PlayerModel>(player);
        RegionId = regionId;
        Safehouse = safehouse;
        Contributors = contributors;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.AreSharedRegionsEnabled(player, ged))
            return;
        var analytics = context.AnalyticsManager;
        analytics.RegisterAnalyzable(player, null);
        analytics.RegisterAnalyzable(Safehouse, null);
        analytics.Analytics.RecordField("RegionId", RegionId);
        var heldAmount = player.GetCurrentRescueeCount();
        if (heldAmount <= 0)
            throw new InvalidOperationException("No rescuees in player inventory.");
        var definition = FindDefinition(ged, Safehouse.Level)
            ?? throw new InvalidOperationException($"No safehouse upgrade definition found for level: {Safehouse.Level}");
        var missingAmount = definition.UpgradeCostRescuees - Safehouse.RescueeCountAtCurrentLevel;
        var amount = Math.Min(Math.Min(heldAmount, MaxRescueeAmount), missingAmount);
        if (amount < 1)
            return;
        var reward = CreateReward(context, ged, definition, amount);
        var tags = ged.Get<Item>(Safehouse.ItemId).Tags;

        var contribution = player.SafehouseContributions.AddAndGetContribution(
            Safehouse.Id!, RegionId, amount, Safehouse.Level, context.Time);
        context.PublishCommand(
            RegionId,
            new LeaveRescueesSharedCommand
            {
                Player = Player,
                PlayerId = context.PublicId,
                RegionId = RegionId,
                NextSafehouseDefinition = FindDefinition(ged, Safehouse.Level + 1),
                CurrentSafehouseDefinition = definition,
                Contributors = Contributors,
                RescueeAmount = amount,
                SafehouseId = Safehouse.Id!,
                CurrentTime = context.Time,
                PlayerContribution = contribution,
                InboxId = player.InboxId,
            });
        player.ConsumeItem(new ItemModel { Id = CurrencyHelpers.Rescuee, Amount = amount });
        player.Blackboard.IncreaseCounter(BlackboardModel.CounterRescueesDropped, amount);
        player.AwardedRewards.Add(reward);
        UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(reward, ged), Player, context);
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData { QuestHooks = [QuestHook.LeaveRescuee], Count = amount, BuildingTags = tags },
            Player,
            context);
    }

    /// <summary>The row of that level, or null above the last one.</summary>
    internal static SafehouseUpgrade? FindDefinition(Ged ged, int level) =>
        ged.Find<SafehouseUpgrade>(level.ToString(CultureInfo.InvariantCulture));

    private GachaModel CreateReward(ModelCommandContext context, Ged ged, SafehouseUpgrade definition, int amount)
    {
        var player = Player.Ref;
        var isGovernor = Safehouse.GetPlayerBecomesGovernorWithAddedContribution(context.PublicId, amount);
        var isFounder = Guid.TryParse(Safehouse.OwnerId, out var founderId) && founderId == context.PublicId;
        return new GachaGenerator(
            ged,
            ged.Get<Item>(Safehouse.ItemId).Id,
            definition.GachaLevel,
            player,
            GetSeed(),
            context.Time,
            GachaSource.LeaveRescuees,
            amountMultiplier: CurrencyHelpers.GetSafehouseCardDropAmountReal(
                ged, definition, amount, isFounder, isGovernor, player.Level),
            differentMultiplier: amount,
            lootListItemCountMultiplier: 1,
            dropItemAmountMultiplier: Safehouse.ItemId == CurrencyHelpers.SafehouseSoftCurrencyToken
                ? CurrencyHelpers.GetSafehouseSoftCurrencyDropAmountReal(
                    ged, definition, amount, isFounder, isGovernor, player.Level)
                : 1,
            context.VexoContext.LoggingService,
            intendedGivenTime: 0).GetGacha();
    }

    /// <summary>The same for everybody who brings the next survivor.</summary>
    private int GetSeed()
    {
        var latitude = Safehouse.Latitude.ToString("G15", CultureInfo.InvariantCulture);
        var longitude = Safehouse.Longitude.ToString("G15", CultureInfo.InvariantCulture);
        return $"{latitude}{longitude}{Safehouse.RescueeCount}".GetFnv1aHashCode();
    }
}
