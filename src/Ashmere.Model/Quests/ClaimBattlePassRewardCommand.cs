namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Gives the rewards of milestones that the player has reached.</summary>
public sealed class ClaimBattlePassRewardCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string ProgressItemId = null!;

    /// <summary>Of free and premium rewards.</summary>
    public List<string> Ids = [];

    public ClaimBattlePassRewardCommand() { }

    public ClaimBattlePassRewardCommand(PlayerModel player, string progressItemId, List<string> ids)
    {
        Player = new ModelRef<PlayerModel>(player);
        ProgressItemId = progressItemId;
        Ids = [.. ids];
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!FeatureUnlock.IsEnabled(player, context.GetGed(), GameFeature.BattlePass))
            return;
        if (player.BattlePassModel == null)
        {
            context.VexoContext.LoggingService.Error(() => "ClaimBattlePassRewardCommand: BattlePassModel is NULL");
            return;
        }
        if (!player.BattlePassModel.BattlePassProgressItemIdToBattlePassProgressMap.TryGetValue(ProgressItemId, out var pass))
            throw new InvalidOperationException("ClaimBattlePassRewardCommand: Trying to claim a battle pass reward for the content: "
                + $"{ProgressItemId} which does not exist for the player.");
        foreach (var id in Ids)
            Claim(id, pass, player, context);
    }

    private void Claim(string id, BattlePassProgressModel pass, PlayerModel player, ModelCommandContext context)
    {
        var milestone = pass.BattlePassProgress.Find(
            milestone => milestone.FreePassMilestoneId == id || milestone.PremiumPassMilestoneId == id);
        if (milestone == null)
            return;
        var isFree = milestone.FreePassMilestoneId == id;
        if (!isFree && !pass.UnlockedPremiumPass)
            throw Refuse(id, "without purchasing a premium pass.");
        if (isFree ? milestone.FreePassMilestoneClaimed : milestone.PremiumPassMilestoneClaimed)
            throw Refuse(id, "which has already been claimed.");
        if (player.GetItemAmount(ProgressItemId)
            < BattlePassHelpers.GetRequiredNumberOfProgressItemsFromContentId(pass.Id, milestone.Id, context.ContentManager))
            throw Refuse(id, "which cannot be unlocked yet.");

        if (isFree)
            milestone.ClaimFree(player, ProgressItemId, context);
        else
            milestone.ClaimPremium(player, ProgressItemId, context);
    }

    private static InvalidOperationException Refuse(string id, string reason) =>
        new($"ClaimBattlePassRewardCommand: Trying to claim a battle pass reward for the ID: {id} {reason}");
}
