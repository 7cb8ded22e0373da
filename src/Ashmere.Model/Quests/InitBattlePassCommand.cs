namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Ends the passes whose time is over, with all that the player has earned, and brings the next ones.</summary>
public sealed class InitBattlePassCommand : ModelCommand
{
    public const string FreeIdentifier = "Free";
    public const string PremiumIdentifier = "Premium";

    public ModelRef<PlayerModel> Player = null!;

    public InitBattlePassCommand() { }

    public InitBattlePassCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!FeatureUnlock.IsEnabled(player, ged, GameFeature.BattlePass))
            return;
        var passes = (player.BattlePassModel ??= new BattlePassModel()).BattlePassProgressItemIdToBattlePassProgressMap;
        var configs = BattlePassHelpers.GetConfigs(context.ContentManager);
        var locksEndPasses = FeatureUnlock.IsEnabled(player, ged, GameFeature.QuestsAndBattlePassFeatureRefresh);
        foreach (var (progressItemId, pass) in passes.ToList())
        {
            var config = Array.Find(configs, config => config.Id == pass.Id);
            // A clock that was ahead brought it. It lasts as if it had come now; one with a fixed end stands for the present one.
            if (pass.Time > context.Time
                && (config is { Duration: > 0 } ? config : Array.Find(configs, other => other.ProgressItemId == progressItemId && IsOffered(other))) is { } present)
                pass.ExpiryTime = long.Min(pass.ExpiryTime, GetExpiryTime(present, context.Time));
            if (pass.ExpiryTime >= context.Time
                && Array.Exists(configs, other => other.ProgressItemId == progressItemId)
                && !(locksEndPasses && config != null && IsLocked(config)))
                continue;
            End(pass, config, progressItemId, player, context);
            passes.Remove(progressItemId);
        }

        foreach (var config in configs)
            if (!passes.ContainsKey(config.ProgressItemId!) && IsOffered(config))
                passes.Add(config.ProgressItemId!, Create(config, player, context));

        // One that has ended already would come and go with every call.
        bool IsOffered(BattlePassConfig config) =>
            GetExpiryTime(config, context.Time) > context.Time
            && (string.IsNullOrEmpty(config.FeatureUnlockId) || FeatureUnlock.IsCustomFeatureEnabled(player, ged, config.FeatureUnlockId))
            && !IsLocked(config);

        bool IsLocked(BattlePassConfig config) =>
            !string.IsNullOrEmpty(config.FeatureLockId) && FeatureUnlock.IsCustomFeatureEnabled(player, ged, config.FeatureLockId);
    }

    private static long GetExpiryTime(BattlePassConfig config, long time) =>
        config.Duration == 0 ? config._validTo : time + config.Duration;

    private static void End(
        BattlePassProgressModel pass, BattlePassConfig? config, string progressItemId, PlayerModel player, ModelCommandContext context)
    {
        if (!string.IsNullOrEmpty(pass.CustomCheckpoint))
            player.Checkpoints.SetPassed(pass.CustomCheckpoint, context.Time);
        pass.TryUnlockPremium(player, config?.PremiumPassUnlockItem);

        var progress = player.GetItemAmount(progressItemId);
        foreach (var milestone in pass.BattlePassProgress.Where(milestone => milestone.TotalNumberOfProgressItems <= progress))
        {
            if (!milestone.FreePassMilestoneClaimed)
                milestone.ClaimFree(player, progressItemId, context);
            if (pass.UnlockedPremiumPass && !milestone.PremiumPassMilestoneClaimed)
                milestone.ClaimPremium(player, progressItemId, context);
        }
        if (progress > 0)
            player.GetItem(progressItemId)!.ConsumeAmount(progress);
    }

    private static BattlePassProgressModel Create(BattlePassConfig config, PlayerModel player, ModelCommandContext context)
    {
        var pass = new BattlePassProgressModel
        {
            Id = config.Id,
            ExpiryTime = GetExpiryTime(config, context.Time),
            Time = context.Time,
            PlayerLevel = player.Level,
            CustomCheckpoint = config.CustomCheckpoint,
        };
        pass.TryUnlockPremium(player, config.PremiumPassUnlockItem);
        foreach (var milestone in config.Milestones ?? [])
        {
            var id = $"{config.Id}_{milestone.TotalNumberOfProgressItems}_";
            var (free, premium) = (id + FreeIdentifier, id + PremiumIdentifier);
            pass.BattlePassProgress.Add(new()
            {
                Id = milestone.Id,
                TotalNumberOfProgressItems = milestone.TotalNumberOfProgressItems,
                FreePassMilestoneId = free,
                PremiumPassMilestoneId = premium,
                FreePassRewards = Roll(
                    free, milestone.FreePassGachaPlayerLevelDependent, milestone.FreePassGachaPlayerLevelIndependent),
                PremiumPassRewards = Roll(
                    premium, milestone.PremiumPassGachaPlayerLevelDependent, milestone.PremiumPassGachaPlayerLevelIndependent),
            });
        }
        context.AnalyticsManager.Analytics.RecordField("pass_progress_item", config.ProgressItemId!);
        context.AnalyticsManager.Analytics.RecordField("pass_progress_item_count", 0);
        return pass;

        GachaModel Roll(string rewardId, string? levelDependent, string? levelIndependent) => ProgressionReward.Roll(
            context, player, rewardId, ProgressionReward.Choose(levelDependent, levelIndependent, player.Level), GachaSource.InitBattlePass);
    }
}
