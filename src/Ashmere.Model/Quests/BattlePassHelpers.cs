namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>What the published passes say, and what the player has of them.</summary>
public static class BattlePassHelpers
{
    public static BattlePassConfig? GetRelevantConfigFromContentId(string? id, IContentManager contentManager) =>
        Array.Find(GetConfigs(contentManager), config => config.Id == id);

    public static string GetProgressItemFromContentId(string? id, IContentManager contentManager) =>
        GetRelevantConfigFromContentId(id, contentManager)?.ProgressItemId ?? "";

    public static string GetUINameFromContentId(string? id, IContentManager contentManager) =>
        GetRelevantConfigFromContentId(id, contentManager)?.UIName ?? "";

    public static string GetPremiumUnlockItemFromContentId(string? id, IContentManager contentManager) =>
        GetRelevantConfigFromContentId(id, contentManager)?.PremiumPassUnlockItem ?? "";

    public static string GetPremiumPassShopProductIdFromContentId(string? id, IContentManager contentManager) =>
        GetRelevantConfigFromContentId(id, contentManager)?.PremiumPassShopProductId ?? "";

    public static string GetCustomCheckpointFromContentId(string? id, IContentManager contentManager) =>
        GetRelevantConfigFromContentId(id, contentManager)?.CustomCheckpoint ?? "";

    /// <summary>More than anybody has when there is no such milestone.</summary>
    public static int GetRequiredNumberOfProgressItemsFromContentId(
        string? id, string? milestoneId, IContentManager contentManager) =>
        GetRequiredNumberOfProgressItemsForMilestone(GetRelevantConfigFromContentId(id, contentManager), milestoneId);

    public static int GetRequiredNumberOfProgressItemsForMilestone(BattlePassConfig? config, string? milestoneId) =>
        GetMilestone(config, milestoneId)?.TotalNumberOfProgressItems ?? int.MaxValue;

    public static string GetFreePassPlayerLevelIndependentGachaFromContentId(BattlePassConfig config, string? milestoneId) =>
        GetMilestone(config, milestoneId)?.FreePassGachaPlayerLevelIndependent ?? "";

    public static string GetFreePassPlayerLevelDependentGachaFromContentId(BattlePassConfig config, string? milestoneId) =>
        GetMilestone(config, milestoneId)?.FreePassGachaPlayerLevelDependent ?? "";

    public static string GetPremiumPassPlayerLevelIndependentGachaFromContentId(BattlePassConfig config, string? milestoneId) =>
        GetMilestone(config, milestoneId)?.PremiumPassGachaPlayerLevelIndependent ?? "";

    public static string GetPremiumPassPlayerLevelDependentGachaFromContentId(BattlePassConfig config, string? milestoneId) =>
        GetMilestone(config, milestoneId)?.PremiumPassGachaPlayerLevelDependent ?? "";

    public static bool HasUnlockedPremiumPassForContent(BattlePassConfig config, PlayerModel player) =>
        GetPass(config, player)?.UnlockedPremiumPass == true;

    public static long GetStoredTimeForContent(BattlePassConfig config, PlayerModel player) => GetPass(config, player)?.Time ?? -1;

    public static int GetStoredPlayerLevelForContent(BattlePassConfig config, PlayerModel player) =>
        GetPass(config, player)?.PlayerLevel ?? -1;

    internal static BattlePassConfig[] GetConfigs(IContentManager contentManager) =>
        contentManager.GetContent<BattlePassConfig[]>("BattlePassConfig") ?? [];

    /// <summary>Makes the pass a premium one if the player holds what unlocks it.</summary>
    internal static bool TryUnlockPremium(this BattlePassProgressModel pass, PlayerModel player, string? unlockItemId)
    {
        if (pass.UnlockedPremiumPass || player.GetItem(unlockItemId) is not { Amount: > 0 } item)
            return false;
        item.ConsumeAmount(1);
        return pass.UnlockedPremiumPass = true;
    }

    internal static void ClaimFree(
        this BattlePassMilestoneModel milestone, PlayerModel player, string progressItemId, ModelCommandContext context)
    {
        milestone.FreePassMilestoneClaimed = true;
        Give(milestone.FreePassRewards!, player, progressItemId, false, context);
    }

    internal static void ClaimPremium(
        this BattlePassMilestoneModel milestone, PlayerModel player, string progressItemId, ModelCommandContext context)
    {
        milestone.PremiumPassMilestoneClaimed = true;
        Give(milestone.PremiumPassRewards!, player, progressItemId, true, context);
    }

    private static void Give(
        GachaModel reward, PlayerModel player, string progressItemId, bool isPremium, ModelCommandContext context)
    {
        ProgressionReward.Award(reward, player, context.GetGed());
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("pass_progress_item", progressItemId);
        analytics.RecordField("pass_progress_item_count", player.GetItemAmount(progressItemId));
        analytics.RecordField("pass_progress_item_premium", isPremium);
    }

    private static BattlePassMilestone? GetMilestone(BattlePassConfig? config, string? id) =>
        config?.Milestones?.Find(milestone => milestone.Id == id);

    private static BattlePassProgressModel? GetPass(BattlePassConfig config, PlayerModel player) =>
        player.BattlePassModel?.BattlePassProgressItemIdToBattlePassProgressMap.GetValueOrDefault(config.ProgressItemId ?? "");
}
