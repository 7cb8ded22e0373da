namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Tells the player's timed quests what happened.</summary>
public sealed class UpdateQuestProgressCommand : ModelCommand
{
    public UpdateQuestProgressData? Data;
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>Set to tell of the player's state instead.</summary>
    public string? StateQuestHook;

    public UpdateQuestProgressCommand() { }

    public UpdateQuestProgressCommand(ModelRef<PlayerModel> player, UpdateQuestProgressData data)
    {
        Player = player;
        Data = data;
    }

    public UpdateQuestProgressCommand(ModelRef<PlayerModel> player, string stateQuestHook)
    {
        Player = player;
        StateQuestHook = stateQuestHook;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!FeatureUnlock.IsEnabled(player, ged, GameFeature.Quests))
            return;
        if (player.QuestsModel == null)
        {
            context.VexoContext.LoggingService.Error(() => "UpdateQuestProgressCommand: QuestsModel is NULL");
            return;
        }

        if (!string.IsNullOrEmpty(StateQuestHook))
            Data = new UpdateQuestProgressData(StateQuestHook, player, ged);
        var analytics = new QuestsAnalytics();
        foreach (var category in player.QuestsModel.QuestsCategoryToQuestsProgressMap.Values)
        {
            // What is finished can still be claimed when designers have taken the quest away.
            category.QuestsProgress.RemoveAll(quest => !quest.IsCompleted() && ged.Find<Quests>(quest.QuestId) == null);
            foreach (var quest in category.QuestsProgress)
                Advance(quest, category, player, ged, analytics);
        }
        analytics.Record(context);
    }

    private void Advance(
        QuestsProgressModel quest, QuestsCategoryData category, PlayerModel player, Ged ged, QuestsAnalytics analytics)
    {
        if (quest.Claimed || ged.Find<Quests>(quest.QuestId) is not { } row || !Data!.IsValidFor(row.QuestHook))
            return;
        Data.Task = new TaskDefinition(row);
        var status = Data.CurrentStatus = new Status(quest);
        var steps = QuestProgressEvaluator.AddGetProgressAmount(Data, player, ged);
        if (steps <= 0)
            return;

        quest.Count += steps;
        quest.LastProgressChange += steps;
        (quest.MissionIds, quest.CardIds) = (status.MissionIds, status.CardIds);
        analytics.Add(row, quest);
        if (!quest.IsCompleted() || category.FindCompleteAllQuest(ged) is not { } all || all.IsCompleted())
            return;
        all.Count++;
        analytics.Add(ged.Get<Quests>(all.QuestId), all);
    }
}
