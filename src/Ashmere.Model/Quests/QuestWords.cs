namespace Ashmere.Model;

/// <summary>Finds the words for what a quest asks for. The game shows them, and the build looks here for those that are missing.</summary>
public static class QuestWords
{
    /// <summary>Any mission of that kind will do, so they aren't named.</summary>
    private static readonly string[] s_anyMission = ["AnyInfestedSite", "AnyRaiderBase"];

    /// <param name="questHook">What the quest counts.</param>
    /// <param name="missionTag">Where.</param>
    /// <param name="questLocalizationId">What its texts begin with.</param>
    /// <param name="target">How often.</param>
    /// <param name="cardTag">With which card.</param>
    /// <param name="buildingTag">In which building.</param>
    /// <param name="enemyTag">Against whom.</param>
    /// <param name="threshold">From which level on.</param>
    /// <param name="getText">The text of a key, with the values in their places.</param>
    /// <returns>Empty for a hook without words.</returns>
    public static string Find(
        string? questHook, string? missionTag, string? questLocalizationId, int target, string? cardTag, string? buildingTag, string? enemyTag, int threshold,
        Func<string, object[], string> getText)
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

        return getText(key, [.. values]);

        string NameOf(string? tag) => getText(tag + ".Name", []);

        void Add(string ending, string? tag)
        {
            if (string.IsNullOrEmpty(tag))
                return;
            key += ending;
            values.Add(NameOf(tag));
        }
    }
}
