namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Tells the quests of whoever brought a safehouse to its new level.</summary>
public sealed class SafehouseUpgradedTrustedCommand : TrustedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int TargetLevel;
    public string SafehouseItemId = null!;

    public override void Execute(ModelCommandContext context) =>
        ReportProgress(context, Player, TargetLevel, SafehouseItemId);

    internal static void ReportProgress(
        ModelCommandContext context, ModelRef<PlayerModel> player, int targetLevel, string safehouseItemId) =>
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData
            {
                QuestHooks = [QuestHook.UpgradeSafehouse, QuestHook.BuildOrUpgradeSafehouse],
                Count = 1,
                TargetProgress = targetLevel,
                PreviousTargetProgress = targetLevel - 1,
                BuildingTags = context.GetGed().Get<Item>(safehouseItemId).Tags,
            },
            player,
            context);
}
