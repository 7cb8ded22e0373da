namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Upgrades a card if the player can pay for it.</summary>
public sealed class UpgradeItemCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string _upgradeItemId = null!;

    public UpgradeItemCommand() { }

    public UpgradeItemCommand(PlayerModel player, string upgradeItemId)
    {
        Player = new ModelRef<PlayerModel>(player);
        _upgradeItemId = upgradeItemId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        if (UpgradeItemHelpers.UpgradeAndGrantXP(ged, player, _upgradeItemId, context.AnalyticsManager))
            ReportProgress(context, ged);
        player.RefreshLevel(ged, context.Time);
    }

    /// <summary>Tells the quests of an upgrade.</summary>
    public void ReportProgress(ModelCommandContext context, Ged ged) =>
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData
            {
                QuestHooks = [QuestHook.UpgradeCard, QuestHook.ReachCardPower],
                Count = 1,
                Cards = CardWithAmount.GetListFromCards([_upgradeItemId], ged),
            },
            Player,
            context);
}
