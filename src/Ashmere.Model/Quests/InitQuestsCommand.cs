namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Takes away the quests whose time is over and brings those whose time has come.</summary>
public sealed class InitQuestsCommand : ModelCommand
{
    private const string DefaultTag = "Default";
    private const long DayMs = 24 * 60 * 60 * 1000;

    public ModelRef<PlayerModel> Player = null!;

    public InitQuestsCommand() { }

    public InitQuestsCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!FeatureUnlock.IsEnabled(player, ged, GameFeature.Quests))
            return;
        var quests = player.QuestsModel ??= new QuestsModel();
        var categories = quests.QuestsCategoryToQuestsProgressMap;
        // Where two offer the same category, the shorter one goes first.
        var configs = (context.ContentManager.GetContent<QuestsContent[]>("QuestsContent") ?? [])
            .SelectMany(content => content.Content ?? []).OrderBy(config => config.Duration).ToList();

        Drop(category => category.Value.ExpiryTime != -1 && category.Value.ExpiryTime < context.Time);
        // A clock that was ahead brought those of another day.
        Drop(category => configs.Find(config => config.Category == category.Key && IsOffered(config)) is { } config
            && category.Value.QuestsProgress.FirstOrDefault()?.QuestsProgressGachaModel?.Time >= GetExpiryTime(config, context.Time));
        if (FeatureUnlock.IsEnabled(player, ged, GameFeature.QuestsAndBattlePassFeatureRefresh))
            Drop(category => configs.Find(
                config => config.Category == category.Key && (config.CategoryUIName ?? "") == category.Value.UIName) is { } config
                && IsUnlocked(config) && IsLocked(config));

        var analytics = new QuestsAnalytics();
        foreach (var config in configs)
            if (!categories.ContainsKey(config.Category) && IsOffered(config))
                categories.Add(
                    config.Category,
                    quests.Others.Take(GetName(config.Category, GetExpiryTime(config, context.Time)))
                        ?? CreateCategory(config, context, player, ged, analytics));
        analytics.Record(context);

        bool IsOffered(QuestsConfig config) => IsInHours(config, context.Time) && IsUnlocked(config) && !IsLocked(config);

        bool IsUnlocked(QuestsConfig config) =>
            string.IsNullOrEmpty(config.FeatureUnlockId) || FeatureUnlock.IsCustomFeatureEnabled(player, ged, config.FeatureUnlockId);

        bool IsLocked(QuestsConfig config) =>
            !string.IsNullOrEmpty(config.FeatureLockId) && FeatureUnlock.IsCustomFeatureEnabled(player, ged, config.FeatureLockId);

        void Drop(Func<KeyValuePair<string, QuestsCategoryData>, bool> isOver)
        {
            foreach (var (key, category) in categories.Where(isOver).ToList())
            {
                categories.Remove(key);
                quests.Others.Put(GetName(key, category.ExpiryTime), category);
            }
        }
    }

    private static string GetName(string category, long expiryTime) => $"{category} {expiryTime}";

    private static bool IsInHours(QuestsConfig config, long time) =>
        time % DayMs >= config.StartTime && time % DayMs < config.StartTime + config.Duration;

    private static long GetExpiryTime(QuestsConfig config, long time) => time - time % DayMs + config.StartTime + config.Duration;

    private static QuestsCategoryData CreateCategory(
        QuestsConfig config, ModelCommandContext context, PlayerModel player, Ged ged, QuestsAnalytics analytics)
    {
        var category = new QuestsCategoryData
        {
            ExpiryTime = GetExpiryTime(config, context.Time),
            UIName = config.CategoryUIName ?? "",
        };
        var offered = Shuffle(ged, config.GEDTag, context.Time);
        var fallback = Shuffle(ged, DefaultTag, context.Time);
        var selected = new HashSet<string>();
        foreach (var slot in config.Config ?? [])
        {
            var row = offered.Find(row => !selected.Contains(row.Id)
                && row.QuestType == slot.QuestType
                && row.MinPlayerXPLevel <= player.Level
                && player.Level <= row.MaxPlayerXPLevel) ?? fallback[0];
            if (row.Tag != DefaultTag)
                selected.Add(row.Id);
            var id = $"{slot.Id}_{context.Time}_{config.Category}_{category.QuestsProgress.Count}";
            var quest = CreateQuest(row, id, context, player);
            category.QuestsProgress.Add(quest);
            if (row.QuestHook != QuestHook.CompleteAllCategoryQuests)
                analytics.Add(row, quest);
        }

        if (category.FindCompleteAllQuest(ged) is { } all)
        {
            all.Target = category.QuestsProgress.Count(
                quest => ged.Get<Quests>(quest.QuestId).QuestHook != QuestHook.CompleteAllCategoryQuests);
            analytics.Add(ged.Get<Quests>(all.QuestId), all);
        }
        return category;
    }

    private static QuestsProgressModel CreateQuest(Quests row, string id, ModelCommandContext context, PlayerModel player)
    {
        if (!string.IsNullOrEmpty(row.GachaPlayerLevelDependent) && !string.IsNullOrEmpty(row.GachaPlayerLevelIndependent))
            context.VexoContext.LoggingService.Error(() => $"InitQuestsCommand: Quest with ID: {row.Id} has 2 gachas configured "
                + "in the GED sheet Quests. The player level dependent gacha is preferred since only 1 can be pulled.");
        var gacha = ProgressionReward.Choose(row.GachaPlayerLevelDependent, row.GachaPlayerLevelIndependent, player.Level);
        return new QuestsProgressModel
        {
            QuestId = row.Id,
            Id = id,
            Target = row.Count,
            Rewards = ProgressionReward.Roll(context, player, id, gacha, GachaSource.InitQuests),
            QuestsProgressGachaModel = new()
            {
                SeedId = id, PreferredGachaName = gacha.Name, PreferredGachaLevel = gacha.Level, Time = context.Time,
            },
        };
    }

    /// <summary>The quests of a tag in an order that is the same for all that is created at that time.</summary>
    private static List<Quests> Shuffle(Ged ged, string? tag, long time)
    {
        var random = new RandomModel((int)time);
        // A weight of 0 keeps a quest from being offered.
        var remaining = ged.Where<Quests>(row => row.Tag == tag && row.Weight > 0).ToList();
        var shuffled = new List<Quests>(remaining.Count);
        while (remaining.Count > 0)
        {
            var index = random.WeightedNext(remaining.ConvertAll(row => row.Weight));
            shuffled.Add(remaining[index]);
            remaining.RemoveAt(index);
        }
        return shuffled;
    }
}
