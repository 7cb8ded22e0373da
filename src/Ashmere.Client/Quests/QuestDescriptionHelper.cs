using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.UX.Globalization;

/// <summary>Says in one line what a quest asks for: how often, of whom, where, and with which card.</summary>
public static class QuestDescriptionHelper
{
    public static string GetLocalizedDescription(Quests quest, int target, LocalizationProviderBase texts) => GetLocalizedDescription(
        quest.QuestHook, quest.MissionTag, quest.LocalizationId, target, quest.CardTag, quest.BuildingTag, quest.EnemyTag, quest.Threshold, texts);

    /// <summary>Empty for a square that asks for nothing.</summary>
    public static string GetLocalizedDescription(QuestBoardRunningTask task, int boardIndex, LocalizationProviderBase texts)
    {
        if (task.QuestDefinition is not { } quest)
            return "";
        var board = task.TaskDefinition.Board[boardIndex];
        return GetLocalizedDescription(
            quest.QuestHook, board.MissionTag, quest.Id, board.Count, board.CardTag, board.BuildingTag, board.EnemyTag, board.Threshold, texts);
    }

    public static string GetLocalizedDescription(
        string? questHook, string? missionTag, string? questLocalizationId, int target, string? cardTag, string? buildingTag, string? enemyTag, int threshold,
        LocalizationProviderBase texts) =>
        QuestWords.Find(questHook, missionTag, questLocalizationId, target, cardTag, buildingTag, enemyTag, threshold, texts.GetText);
}
