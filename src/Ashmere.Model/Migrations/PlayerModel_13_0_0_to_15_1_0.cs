namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>The last fight keeps its kind of mission only, and rewards get reference ids of their own.</summary>
public sealed class PlayerModel_13_0_0_to_15_1_0() : PlayerMigration("15.1.0", "13.0.0")
{
    protected override bool Edit(JObject player, ILoggingService log)
    {
        if (!player.ContainsKey("LastCombatResults"))
            log.Info(() => "LastCombatResults is null");
        else if (player["LastCombatResults"] is not JObject results)
            log.Info(() => "LastCombatResults as JObject is null");
        else
            ReplaceMission(results, log);

        // Copies of one reward could share a reference id, with which no player loads. 0 asks for a new one.
        foreach (var category in GetEntries(player, "QuestsModel", "QuestsCategoryToQuestsProgressMap"))
            foreach (var quest in GetRecords(category, "QuestsProgress"))
                ResetItems(quest, "Rewards");
        foreach (var pass in GetEntries(player, "BattlePassModel", "BattlePassProgressItemIdToBattlePassProgressMap"))
            foreach (var milestone in GetRecords(pass, "BattlePassProgress"))
            {
                ResetItems(milestone, "FreePassRewards");
                ResetItems(milestone, "PremiumPassRewards");
            }

        log.Info(() => "Migration to PlayerModel v15.1.0 complete.");
        return true;
    }

    private static void ReplaceMission(JObject results, ILoggingService log)
    {
        var subtypeId = "";
        if (results["Mission"] is JObject mission)
        {
            subtypeId = ReadText(mission["MissionSubtypeId"]);
            foreach (var name in (string[])["Mission", "HumanEnemies", "Companions"])
                if (results.Remove(name))
                    log.Info(() => $"LastCombatResults.{name} removed");
        }
        else
            log.Info(() => "LastCombatResults.Mission as JObject is null");

        log.Info(() => $"LastCombatResults.Mission was replaced by MissionSubtypeId with value: {subtypeId}");
        results.Add("MissionSubtypeId", subtypeId);
    }

    private static IEnumerable<JObject> GetEntries(JObject player, string model, string map) =>
        Get<JObject>(player, model) is { } parent && Get<JObject>(parent, map) is { } entries
            ? entries.PropertyValues().OfType<JObject>() : [];

    private static IEnumerable<JObject> GetRecords(JObject entry, string list) =>
        (entry[list] as JArray ?? []).OfType<JObject>();

    private static void ResetItems(JObject record, string rewards)
    {
        if (Get<JObject>(record, rewards) is { } bundle)
            foreach (var item in Get<JArray>(bundle, "Items") ?? [])
                item["RefId"] = 0;
    }
}
