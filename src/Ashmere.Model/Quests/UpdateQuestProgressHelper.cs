namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;

public static partial class UpdateQuestProgressHelper
{
    /// <summary>Whether quests with it ask for what the player has, not for what he does.</summary>
    public static bool IsStateBasedHook(string? hook) =>
        QuestProgressEvaluator.IsHookInventoryBased(hook) || hook is QuestHook.JoinGuild or QuestHook.ReachXPLevel;

    /// <summary>Tells all quests of the player and the guild what happened.</summary>
    public static void ExecuteUpdates(
        UpdateQuestProgressData data, ModelRef<PlayerModel> player, ModelCommandContext context)
    {
        var ged = context.GetGed();
        var model = player.Ref;
        if (SocialHelpers.AreQuestBoardsEnabled(model, ged)
            && model.GuildQuestModelId != Guid.Empty
            && model.CanContributeToGuildBoards(ged, context.Time))
            context.PublishCommand(model.GuildQuestModelId, GetGuildQuestCommand(player, data, model.GuildId, context));
        if (FeatureUnlock.IsEnabled(model, ged, GameFeature.Quests))
            GetQuestCommand(data, player).Execute(context);
        if (FeatureUnlock.IsEnabled(model, ged, GameFeature.AllowEventTokens))
            AddTokenProgress(data, model, ged, context.Time, context.AnalyticsManager);
    }

    public static UpdateGuildQuestProgressCommand GetGuildQuestCommand(
        ModelRef<PlayerModel> player, UpdateQuestProgressData data, Guid guildId, ModelCommandContext context)
    {
        var ged = context.GetGed();
        var countsForSearch = FeatureUnlock.IsEnabled(player.Ref, ged, GameFeature.GuildDiscoverableValue);
        return new UpdateGuildQuestProgressCommand
        {
            Time = context.Time,
            PlayerId = context.PublicId,
            GuildId = guildId,
            Data = data,
            // The player's models are numbered, so no two updates ever get the same id, here or on the backend.
            UpdateId = context.PublicId.Derive(++player.Ref.RunningRefId),
            Player = player,
            BoardCompletionRegistryLifespan = countsForSearch ? ged.GetConfig<long>("Guild.RecentBoardCompletions.Lifespan") : 0,
            BoardCompletionRegistryCapacity = countsForSearch ? ged.GetConfig<int>("Guild.RecentBoardCompletions.Capacity") : 0,
        };
    }

    public static UpdateQuestProgressCommand GetQuestCommand(UpdateQuestProgressData data, ModelRef<PlayerModel> player) =>
        new(player, data);

    /// <summary>Pays the tokens of the calendar's running events into the next reward that the player opens where he is.</summary>
    public static void AddTokenProgress(
        UpdateQuestProgressData data, PlayerModel player, Ged ged, long timeNow, IAnalyticsManager analytics)
    {
        var copy = data.GetCopy();
        var paid = new List<(string Hook, int Amount, string Reward)>();
        foreach (var row in ged.Where<EventCalendar>(row => row.StartTime < timeNow && timeNow < row.StartTime + row.HookDuration * 1000))
            foreach (var hookId in row.Hook.Select(hook => hook.HookId))
            {
                var hook = ged.Get<EventHook>(hookId);
                if (!data.QuestHooks.Contains(hook.QuestHook))
                    continue;
                copy.Task = new TaskDefinition(hook);
                copy.CurrentStatus = new Status { Target = 10 };
                var steps = QuestProgressEvaluator.AddGetProgressAmount(copy, player, ged);
                if (steps < 1)
                    continue;
                var amount = steps * hook.RewardAmount;
                AddToFirstReward(player, new ItemModel { Id = row.RewardItem, Amount = amount, Level = 1 }, ged, timeNow);
                paid.Add((hookId, amount, row.RewardItem));
            }

        if (paid.Count == 0)
            return;
        analytics.Analytics.RecordField("EventToken_Hook", string.Join(';', paid.Select(entry => entry.Hook)));
        analytics.Analytics.RecordField("EventToken_Amount", string.Join(';', paid.Select(entry => entry.Amount)));
        analytics.Analytics.RecordField("EventToken_Reward", string.Join(';', paid.Select(entry => entry.Reward)));
    }

    private static void AddToFirstReward(PlayerModel player, ItemModel tokens, Ged ged, long timeNow)
    {
        if (player.AwardedRewards.Find(static reward => !reward.IsLatecomer()) is { } first)
            first.ApplyItem(tokens);
        else
            player.AwardedRewards.Add(
                new GachaModel(ged.GetConfig<string>("Gacha.TokenContainer"), 1, GachaSource.AddTokenProgress, timeNow, false)
                {
                    Items = [tokens],
                });
    }
}
