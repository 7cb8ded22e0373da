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
        var model = player.BattlePassModel ??= new BattlePassModel();
        var passes = model.BattlePassProgressItemIdToBattlePassProgressMap;
        var configs = BattlePassHelpers.GetConfigs(context.ContentManager);
        var locksEndPasses = FeatureUnlock.IsEnabled(player, ged, GameFeature.QuestsAndBattlePassFeatureRefresh);
        foreach (var (progressItemId, pass) in passes.ToList())
        {
            var config = Array.Find(configs, config => config.Id == pass.Id);
            // A clock that was ahead has counted its days.
            if (config is { Duration: > 0 })
                pass.ExpiryTime = long.Min(pass.ExpiryTime, GetExpiryTime(config, context.Time));
            if (pass.ExpiryTime >= context.Time
                && Array.Exists(configs, other => other.ProgressItemId == progressItemId)
                && !(locksEndPasses && config != null && IsLocked(config))
                && !(pass.Time > context.Time && FindOffered(progressItemId) is { } present && present != config))
                continue;
            End(pass, config, progressItemId, player, context);
            passes.Remove(progressItemId);
            model.Others.Put(GetName(progressItemId, pass.Id), pass);
        }

        foreach (var config in configs)
            if (!passes.ContainsKey(config.ProgressItemId!) && IsOffered(config))
                passes.Add(
                    config.ProgressItemId!,
                    model.Others.Take(GetName(config.ProgressItemId, config.Id)) is { } pass && pass.ExpiryTime > context.Time
                        ? Resume(pass, config, player, context) : Create(config, player, context));

        BattlePassConfig? FindOffered(string progressItemId) =>
            Array.Find(configs, config => config.ProgressItemId == progressItemId && IsOffered(config));

        // One that has ended already would come and go with every call.
        bool IsOffered(BattlePassConfig config) =>
            GetExpiryTime(config, context.Time) > context.Time
            && (string.IsNullOrEmpty(config.FeatureUnlockId) || FeatureUnlock.IsCustomFeatureEnabled(player, ged, config.FeatureUnlockId))
            && !IsLocked(config);

        bool IsLocked(BattlePassConfig config) =>
            !string.IsNullOrEmpty(config.FeatureLockId) && FeatureUnlock.IsCustomFeatureEnabled(player, ged, config.FeatureLockId);
    }

    private static string GetName(string? progressItemId, string? passId) => $"{progressItemId} {passId}";

    private static long GetExpiryTime(BattlePassConfig config, long time) =>
        config.Duration == 0 ? config._validTo : time + config.Duration;

    private static void End(
        BattlePassProgressModel pass, BattlePassConfig? config, string progressItemId, PlayerModel player, ModelCommandContext context)
    {
        if (!string.IsNullOrEmpty(pass.CustomCheckpoint))
            player.Checkpoints.SetPassed(pass.CustomCheckpoint, context.Time);
        pass.TryUnlockPremium(player, config?.PremiumPassUnlockItem);

        var progress = pass.ProgressAtEnd = player.GetItemAmount(progressItemId);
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

    /// <summary>Goes on as the pass ended. What its end has paid isn't paid again.</summary>
    private static BattlePassProgressModel Resume(
        BattlePassProgressModel pass, BattlePassConfig config, PlayerModel player, ModelCommandContext context)
    {
        player.AddItem(
            context.ModelService, new ItemModel { Id = config.ProgressItemId!, Amount = pass.ProgressAtEnd, Level = 1 }, context.GetGed(),
            context.AnalyticsManager, context.Time, ItemAdditionFlags.AllowOverflow, null, 0);
        pass.TryUnlockPremium(player, config.PremiumPassUnlockItem);
        return pass;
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
