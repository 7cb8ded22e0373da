using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.UX.Globalization;

/// <summary>Says in one line what a quest asks for: how often, of whom, where, and with which card.</summary>
public static class QuestDescriptionHelper
{
    /// <summary>Any mission of that kind will do, so they aren't named.</summary>
    private static readonly string[] s_anyMission = ["AnyInfestedSite", "AnyRaiderBase"];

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
        LocalizationProviderBase texts)
    {
        var key = "GuildQuest." + questLocalizationId;
        List<object> values = [target];
        switch (questHook)
        {
            case QuestHook.KillEnemy or QuestHook.HeadshotKill or QuestHook.GrenadeKill or QuestHook.DestructiblePropKill:
                values.Add(NameOf(enemyTag));
                Add(".Against", missionTag);
                Add(".With", cardTag);
                break;
            case QuestHook.WinBattle:
                Add(".Against", missionTag);
                Add(".With", cardTag);
                if (threshold > 0)
                {
                    key += ".Level";
                    values.Add(threshold);
                }

                break;
            case QuestHook.ClearMission:
                Add(".Against", s_anyMission.Contains(missionTag) ? null : missionTag);
                Add(".With", cardTag);
                break;
            case QuestHook.UpgradeCard:
                Add(".With", cardTag);
                break;
            case QuestHook.ClearStash or QuestHook.CompleteAllCategoryQuests:
                break;
            case QuestHook.CreateBuilding or QuestHook.BuildOrUpgradeSafehouse or QuestHook.LeaveRescuee:
                values.Add(NameOf(buildingTag));
                break;
            case QuestHook.UpgradeSafehouse:
                values.AddRange([NameOf(buildingTag), target]);
                break;
            default:
                return "";
        }

        return texts.GetText(key, [.. values]);

        string NameOf(string? tag) => texts.GetText(tag + ".Name");

        void Add(string ending, string? tag)
        {
            if (string.IsNullOrEmpty(tag))
                return;
            key += ending;
            values.Add(NameOf(tag));
        }
    }
}
