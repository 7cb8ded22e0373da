namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Asks for the next level of a safehouse in place of the survivors that it still needs. Paid when it is there.</summary>
public sealed class UpgradeSafehouseWithHCCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid RegionId;

    /// <summary>As the client knows it.</summary>
    public SafehouseModel Safehouse = null!;

    public ModelRef<PlayerModel> Player = null!;
    public List<PlayerInbox> Contributors = [];
    public int TargetLevel;

    public UpgradeSafehouseWithHCCommand() { }

    public UpgradeSafehouseWithHCCommand(
        PlayerModel player, Guid regionId, SafehouseModel safehouse, List<PlayerInbox> contributors, int targetLevel)
    {
        Player = new ModelRef<PlayerModel>(player);
        RegionId = regionId;
        Safehouse = safehouse;
        Contributors = contributors;
        TargetLevel = targetLevel;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.AreSharedRegionsEnabled(player, ged))
            return;
        var step = $"Can't upgrade safehouse from level {Safehouse.Level} to {Safehouse.Level + 1}.";
        var definition = LeaveRescueesCommand.FindDefinition(ged, Safehouse.Level)
            ?? throw new InvalidOperationException($"{step} Target level is too damn high.");
        if (Safehouse.Level >= TargetLevel)
        {
            context.VexoContext.LoggingService.Warn(() =>
                $"UpgradeSafehouseCommand: Public id: {context.PublicId} Safehouse {Safehouse.Id} target level {TargetLevel} "
                + "already reached by other player, aborting upgrade.");
            return;
        }
        var cost = GetCost(definition, Safehouse);
        if (player.GetItemAmount(CurrencyHelpers.HardCurrency) < cost)
            throw new InvalidOperationException($"{step} Player does not have enough hard currency.");

        context.AnalyticsManager.RegisterAnalyzable(Safehouse, null);
        context.AnalyticsManager.Analytics.RecordField("RegionId", RegionId);
        context.PublishCommand(
            RegionId,
            new TryUpgradeSafehouseWithHCSharedCommand
            {
                Player = Player,
                RegionId = RegionId,
                SafehouseId = Safehouse.Id!,
                TargetLevel = TargetLevel,
                UpgradeCost = cost,
                NextSafehouseDefinition = LeaveRescueesCommand.FindDefinition(ged, Safehouse.Level + 1),
                CurrentSafehouseDefinition = definition,
                Contributors = Contributors,
                UpgradedPlayerId = context.PublicId,
                Time = context.Time,
            });
    }

    /// <summary>The price of the survivors that the level still needs.</summary>
    public static int GetCost(SafehouseUpgrade definition, SafehouseModel safehouse) =>
        Math.Max(0, definition.UpgradeCostRescuees - safehouse.RescueeCountAtCurrentLevel) * definition.UpgradeCostHardCurrency;
}
