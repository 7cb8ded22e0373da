namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>Something that happened and that quests may count.</summary>
public sealed partial class UpdateQuestProgressData
{
    /// <summary>With the next field: set by whoever asks what the event is worth, not by whoever tells of it.</summary>
    public TaskDefinition? Task;

    public Status? CurrentStatus;
    public string MissionId = "";

    /// <summary>What the event is to quests.</summary>
    public List<string> QuestHooks = [];

    public string MissionTag = "";
    public int Count;
    public int TargetProgress;
    public int PreviousTargetProgress;
    public bool IsMoreGuildProgressTalentApplied;
    public List<CardWithAmount> Cards = [];
    public List<CombatActorCount> KillCounts = [];
    public List<CombatActorCount> HeadshotKillCounts = [];
    public List<CombatActorCount> GrenadeKillCounts = [];
    public List<CombatActorCount>? DestructiblePropKillCounts = [];
    public string BuildingTags = "";
    public int MissionLevel;

    public UpdateQuestProgressData() { }

    public bool HasTaskQuestHooks => Task!.QuestHook == null || QuestHooks.Contains(Task.QuestHook);

    public string CardTags => string.Concat(Cards.Where(card => !string.IsNullOrEmpty(card.Tags)).Select(card => $" {card.Tags}"));

    /// <summary>The player got a reward.</summary>
    public UpdateQuestProgressData(GachaModel gacha, Ged ged)
    {
        if (gacha?.Items == null)
            throw new NullReferenceException("Can't get data for gacha, gacha or items was null!");
        Cards = CardWithAmount.GetListFromItems(gacha.Items, ged);
        QuestHooks = [QuestHook.CollectCard];
    }

    /// <summary>The player's present state, for quests that ask for one.</summary>
    public UpdateQuestProgressData(string questHook, PlayerModel player, Ged ged)
    {
        if (!UpdateQuestProgressHelper.IsStateBasedHook(questHook))
            throw new InvalidOperationException(
                $"Can't get data for quest hook {questHook}, this constructor should only be used for state-based hooks!");
        Count = 1;
        QuestHooks = [questHook];
        if (QuestProgressEvaluator.IsHookInventoryBased(questHook))
        {
            Cards = CardWithAmount.GetListFromItems(player.Inventory, ged);
            QuestHooks = [QuestHook.ModCardState, QuestHook.CollectCardState, QuestHook.OwnCardState, QuestHook.ReachCardPower];
        }
    }

    /// <summary>A square of a guild's running board.</summary>
    public UpdateQuestProgressData(QuestBoardRunningTask task, QuestBoardTask_BoardSnapshot square) =>
        Task = new TaskDefinition(task.QuestDefinition?.QuestHook, square, task.QuestDefinition?.UniqueMission ?? false);

    /// <summary>A quest that nothing has counted for yet; so with the next two.</summary>
    public UpdateQuestProgressData(Content.Quests row) => SetNewTask(new TaskDefinition(row));

    public UpdateQuestProgressData(StorylineQuest row) => SetNewTask(new TaskDefinition(row));

    public UpdateQuestProgressData(CareerQuest row) => SetNewTask(new TaskDefinition(row));

    public bool IsValidFor(string hook) => QuestHooks.Contains(hook);

    public UpdateQuestProgressData GetCopy()
    {
        var copy = (UpdateQuestProgressData)MemberwiseClone();
        copy.Task = Task?.Copy();
        copy.CurrentStatus = CurrentStatus?.Copy();
        copy.QuestHooks = [.. QuestHooks];
        copy.Cards = Cards.ConvertAll(card => new CardWithAmount { Id = card.Id, Amount = card.Amount, Tags = card.Tags });
        copy.KillCounts = CopyKills(KillCounts);
        copy.HeadshotKillCounts = CopyKills(HeadshotKillCounts);
        copy.GrenadeKillCounts = CopyKills(GrenadeKillCounts);
        copy.DestructiblePropKillCounts = CopyKills(DestructiblePropKillCounts ?? []);
        return copy;
    }

    private void SetNewTask(TaskDefinition task)
    {
        Task = task;
        CurrentStatus = new Status { Target = task.Target };
    }

    private static List<CombatActorCount> CopyKills(List<CombatActorCount> kills) => kills.ConvertAll(kill => new CombatActorCount
    {
        Id = kill.Id, RotlingType = kill.RotlingType, Count = kill.Count, Tags = kill.Tags, IsHuman = kill.IsHuman,
    });
}
