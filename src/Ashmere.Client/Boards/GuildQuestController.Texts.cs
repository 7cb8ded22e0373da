namespace Ashmere.GuildQuest;

/// <summary>The board in words.</summary>
public sealed partial class GuildQuestController
{
    private static Ged Data => Ged.Instance;

    public static string GetSeasonEndTimer(CommandPipeline pipeline)
    {
        var left = QuestHelpers.GetCurrentSeasonEndTime(Data, pipeline.Time) - pipeline.Time;
        return left < 1 ? Text("GuildQuest.SeasonOver") : Text("GuildQuest.SeasonEndsIn", DateTimeHelpers.PrettyDateTime(TimeSpan.FromMilliseconds(left), 0));
    }

    public string GetTaskDescription(QuestBoardRunningTask task, int boardIndex) =>
        QuestDescriptionHelper.GetLocalizedDescription(task, boardIndex, Localization.Instance);

    public string GetRewardName(QuestBoardRunningTask task, int boardIndex)
    {
        if (task.TaskDefinition.Board.Count == 0)
            return "";
        return Text($"GuildQuest.Reward.{GetGacha(task, boardIndex).ChestObject}.Name");
    }

    /// <summary>What a chest looks like is decided by what is in it, as when it opens.</summary>
    public static string GetChest(QuestBoardRunningTask task, int boardIndex) =>
        task.TaskDefinition.Board.ElementAtOrDefault(boardIndex) is { } row ? Data.FindGacha(task.TaskDefinition.GachaId, row.GachaLevel)?.ChestObject ?? "" : "";

    public string GetRewardDescription(QuestBoardRunningTask task, int boardIndex) =>
        Text("GuildQuest.Reward.Description", GetRewardName(task, boardIndex), GetGacha(task, boardIndex).Amount);

    public string GetBoardRewardDescription(int boardIndex) => GuildQuest is { } board
        ? Text("GuildQuest.Board.Reward.CardAmount", GetGacha(board.GachaId, board.GachaLevels[boardIndex]).Amount) : "";

    /// <summary>Names at most two rarities, the higher ones.</summary>
    public string GetRewardGuaranteeDescription(string? gachaId, int gachaLevel)
    {
        var gacha = GetGacha(gachaId, gachaLevel);
        List<object> sure = [.. new (string Rarity, int Count)[] { ("Rare", gacha.GuaranteedRare), ("Epic", gacha.GuaranteedEpic), ("Legendary", gacha.GuaranteedLegendary) }
            .Where(entry => entry.Count >= 1).TakeLast(2).Select(entry => Text("GuildQuest.Reward.Rarity." + entry.Rarity, entry.Count))];
        return sure.Count == 0 ? "" : Text($"GuildQuest.Reward.Quaranteed.{sure.Count}.Item", [.. sure]);
    }

    public string GetTimeLeft() => GuildQuest is { } board ? DateTimeHelpers.LocalizeTime(board.GetTimeLeft(Pipeline.Time)) : "";

    /// <summary>The season's last board says so. That of the first lessons is as long as a season and never its last.</summary>
    public string GetStylizedTimeLeft()
    {
        if (GuildQuest is not { } board)
            return "";
        var isLast = !string.IsNullOrEmpty(board.SeasonId) && board.SeasonId != QuestBoardModel.TutorialSeasonId
            && Pipeline.Time > QuestHelpers.GetCurrentSeasonEndTime(Data, Pipeline.Time) - board.DurationMinutes * TimeSpan.MillisecondsPerMinute;
        return Text(isLast ? "GuildQuest.SeasonTimeLeft" : "GuildQuest.TimeLeft", GetTimeLeft());
    }

    public string GetTimeToNextStart() => GuildQuest == null ? ""
        : _nextStartUtc == long.MaxValue ? Text("GuildQuest.NoEvent")
        : DateTimeHelpers.LocalizeTime(long.Max(0, _nextStartUtc - Pipeline.Time));

    private static string Text(string key, params object[] values) => Localization.Instance.GetText(key, values);

    private static Gacha GetGacha(QuestBoardRunningTask task, int boardIndex) =>
        GetGacha(task.TaskDefinition.GachaId, task.TaskDefinition.Board[boardIndex].GachaLevel);

    private static Gacha GetGacha(string? name, int level) =>
        Data.Gacha!.FindAll(row => row.Name == name && row.Level == level) is [var gacha]
            ? gacha : throw new InvalidOperationException("Could not get data for gacha or multiple definitions");
}
