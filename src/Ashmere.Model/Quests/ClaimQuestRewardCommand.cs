namespace Ashmere.Model;

using System.Globalization;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Pays a finished quest.</summary>
public sealed class ClaimQuestRewardCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>The one of <see cref="QuestsProgressModel.Id"/>.</summary>
    public string? Id;

    public ClaimQuestRewardCommand() { }

    public ClaimQuestRewardCommand(PlayerModel player, string id)
    {
        Player = new ModelRef<PlayerModel>(player);
        Id = id;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!FeatureUnlock.IsEnabled(player, ged, GameFeature.Quests))
            return;
        var quest = player.QuestsModel?.QuestsCategoryToQuestsProgressMap.Values
            .SelectMany(category => category.QuestsProgress).FirstOrDefault(quest => quest.Id == Id)
            ?? throw Refuse("which does not exist in any of the existing quests.");
        if (quest.Claimed)
            throw Refuse("which has already been claimed.");
        if (!quest.IsCompleted())
            throw Refuse("for which the target has not been met.");

        quest.Claimed = true;
        ProgressionReward.Award(quest.Rewards!, player, ged);
        UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(quest.Rewards!, ged), Player, context);
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("quest_id", quest.QuestId!);
        analytics.RecordField("quest_tag", ged.Find<Quests>(quest.QuestId)?.Tag ?? "");
        analytics.RecordField("quest_progress_count", quest.Count.ToString(CultureInfo.InvariantCulture));
        analytics.RecordField("quest_progress_target", quest.Target.ToString(CultureInfo.InvariantCulture));
    }

    private InvalidOperationException Refuse(string reason) =>
        new($"ClaimQuestRewardCommand: Trying to claim a quest reward for the ID: {Id} {reason}");
}
