namespace Ashmere.Model.Tests.Migrations;

using System.Text;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Newtonsoft.Json.Linq;

/// <summary>Writes one player, of level 12, as each version of the game stored it.</summary>
public static class StoredPlayers
{
    public const string Transaction = "5a1e0000-0000-0000-0000-000000000001";

    /// <summary>Everything that the migrations find in the data, from the newest change to the oldest.</summary>
    private static readonly (string Since, Action<JObject> Undo)[] s_changes =
    [
        ("15.1.0", player =>
        {
            player["LastCombatResults"] = JObject.Parse(
                """{"Score":5,"Mission":{"MissionSubtypeId":"Horde"},"HumanEnemies":[],"Companions":[]}""");
            player["QuestsModel"] = JObject.Parse(
                """{"QuestsCategoryToQuestsProgressMap":{"Daily":{"QuestsProgress":[{"Id":"a","Rewards":{"Items":[{"Id":"Ammo","Amount":1,"RefId":1}]}},{"Id":"b"}]}}}""");
        }),
        ("13.0.0", player => player["Inventory"]!.Single(item => (string?)item["Id"] == "FreeRoamFuel").Remove()),
        ("12.0.0", player => player["BattlePassModel"] = JObject.Parse(
            """
            {"BattlePassProgressItemIdToBattlePassProgressMap":{"SeasonPassProgressItem":{"BattlePassProgress":[
              {"Id":"ContentItem_0f50a65c8b3b442d9d3a1fbce531c5d5","FreePassRewards":{"Items":[{"Id":"Ammo","Amount":1,"RefId":1}]}},
              {"Id":"Other","TotalNumberOfProgressItems":7}]}}}
            """)),
        ("6.0.0", player => player["ProductSubscriptions"] = new JArray(new JObject { ["Id"] = "TolvarsBike" })),
        ("5.0.0", player =>
        {
            player.Remove("PendingIAPList");
            player["PendingIAPs"] = new JObject { [Transaction] = "Chest" };
        }),
        ("2.1.0", player => player["HighestExecutedSharedCommand"] = JObject.Parse(
            $$"""{"{{Transaction}}":0,"5a1e0000-0000-0000-0000-000000000002":5}""")),
        ("1.1.0", player => player["CareerQuests"] = JObject.Parse(
            """{"ChapterProgresses":[{"ChapterId":"ChapterRescue","State":1,"CoolDownStart":77}]}""")),
        ("1.0.0", player =>
        {
            player["StoryProgress"] = player["Checkpoints"];
            player["StoryProgress"]!["Checkpoints"]!["UnlockDailyQuest"] = 1;
            player["StoryProgress"]!["CheckpointTimeStamps"]!["UnlockDailyQuest"] = 88;
            player.Remove("Checkpoints");
        }),
        ("0.11.0", player => player["StoryProgress"]!["Checkpoints"] = JObject.Parse(
            """{"TutorialIntroCompleted":"TRUE","FirstTimeLocation":3,"UnlockDailyQuest":true,"Half":2.5,"None":null}""")),
        ("0.9.0", player =>
        {
            player.Remove("Blackboard");
            player["CompletedCombats"] = 9;
        }),
    ];

    public static byte[] Create(string version)
    {
        var game = TestGame.Start();
        game.Run(_ =>
        {
            game.Player.Level = 12;
            game.Player.Blackboard.SetCounter(BlackboardModel.CounterCombatsCompleted, 9);
            game.Player.Checkpoints.Checkpoints["TutorialIntroCompleted"] = 1;
        });
        game.Give("FreeRoamFuel", 1);

        var player = ToJson(game.Save());
        foreach (var (_, undo) in s_changes.Where(change => Version.Parse(change.Since) > Version.Parse(version)))
            undo(player);
        return Pack(player, version);
    }

    public static byte[] Pack(JObject player, string version) => ModelEnvelope.Save(
        typeof(PlayerModel), version, new JsonSerializer().Pack(typeof(PlayerModel), Encoding.UTF8.GetBytes(player.ToString())));

    public static JObject ToJson(Dictionary<string, byte[]> saved) => JObject.Parse(
        Encoding.UTF8.GetString(new JsonSerializer().ExtractPayload(ModelEnvelope.Load(saved[""], null).Payload)));
}
