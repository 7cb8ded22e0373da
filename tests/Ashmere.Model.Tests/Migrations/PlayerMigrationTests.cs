namespace Ashmere.Model.Tests.Migrations;

using System.Text;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.ModelFramework.Migration;
using Korvane.Sdk.Serializers;
using Korvane.Sdk.Tests.ModelFramework;
using Newtonsoft.Json.Linq;
using Vexo.Sdk;

public sealed class PlayerMigrationTests
{
    private readonly TestPlatform _platform = new();
    private readonly ModelMigrationService _service;

    public PlayerMigrationTests() =>
        _service = new ModelMigrationService(new ModelMigrationContext(new JsonSerializer(), _platform.Create<ILoggingService>()))
            .WithModel<PlayerModel>();

    public static TheoryData<string> Versions =>
    [
        "0.0.0", "0.8.0", "0.8.1", "0.8.2", "0.8.3", "0.8.4", "0.9.0", "0.9.1", "0.10.0", "0.11.0", "0.11.1", "0.11.2",
        "0.12.0", "0.12.1", "0.13.0", "0.13.1", "1.0.0", "1.0.2", "1.1.0", "2.0.3", "2.1.0", "5.0.0", "6.0.0", "9.0.0",
        "11.1.0", "12.0.0", "13.0.0",
    ];

    [Theory]
    [MemberData(nameof(Versions))]
    public void A_player_of_every_version_comes_back_and_plays_on(string version)
    {
        var stored = Version.Parse(version);
        var game = new TestGame(TestData.Create(), new() { [""] = StoredPlayers.Create(version) }, migrations: _service);
        var player = game.Player;

        Assert.Equal((12, 1), (player.Level, game.Count("FreeRoamFuel")));
        Assert.Equal(9, player.Blackboard.GetCounter(BlackboardModel.CounterCombatsCompleted, 0));
        Assert.Equal(("Horde", 5), (player.LastCombatResults!.MissionSubtypeId, player.LastCombatResults.Score));
        Assert.NotEqual(1, player.QuestsModel.QuestsCategoryToQuestsProgressMap["Daily"].QuestsProgress[0].Rewards!.Items[0].RefId);
        if (stored < new Version(12, 0, 0))
        {
            var pass = player.BattlePassModel.BattlePassProgressItemIdToBattlePassProgressMap["SeasonPassProgressItem"];
            Assert.Equal("SeasonPass10Complete", pass.CustomCheckpoint);
            Assert.Equal([400, 7], pass.BattlePassProgress.Select(milestone => milestone.TotalNumberOfProgressItems));
        }
        if (stored < new Version(9, 0, 0))
            Assert.Equal(1000, player.Checkpoints.Checkpoints["ZoomTutorialCompleted"]);
        if (stored < new Version(6, 0, 0))
            Assert.Empty(player.ProductSubscriptions);
        if (stored < new Version(5, 0, 0))
        {
            var purchase = Assert.Single(player.PendingIAPList);
            Assert.Equal((new Guid(StoredPlayers.Transaction), "Chest"), (purchase.TransactionId, purchase.ShopProductId));
            Assert.InRange(purchase.RegisterationDate, 1, long.MaxValue);
        }
        if (stored < new Version(2, 1, 0))
            Assert.DoesNotContain(0, player.HighestExecutedSharedCommand.Values);
        if (stored < new Version(1, 1, 0))
            Assert.Equal(77, player.Checkpoints.CheckpointTimeStamps["CompleteChapterExplore"]);
        if (stored < new Version(1, 0, 0))
        {
            Assert.Equal(88, player.Checkpoints.CheckpointTimeStamps["CompleteChapterInfested"]);
            Assert.Contains("PlayerLevel12", player.Checkpoints.Checkpoints.Keys);
            Assert.DoesNotContain("PlayerLevel13", player.Checkpoints.Checkpoints.Keys);
        }

        game.Time += TestData.DayMs;
        game.Run(new RefreshPlayerCommand(player, 7));
        game.Run(new RegenerateEnergyCommand(player));
        game.Give("SoftCurrency", 5);
        var saved = game.Save();

        Assert.Equal("15.4.0", ModelEnvelope.Load(saved[""], null).ModelVersion);
        Assert.Equal(game.State(), new TestGame(game.Ged, saved, migrations: _service).State());
    }

    [Theory]
    [InlineData("0.0.0")]
    [InlineData("15.4.0")]
    public void The_game_without_a_backend_reads_todays_players_as_they_stand(string version)
    {
        var game = TestGame.Start();
        game.Give("TolvarsBike", 1);
        var saved = game.Save();
        saved[""] = StoredPlayers.Pack(StoredPlayers.ToJson(saved), version);

        Assert.Equal(game.State(), new TestGame(game.Ged, saved).State());
    }

    [Theory]
    [InlineData("0.0.0", """{"CompletedARCombats":2}""", "Blackboard.CounterValues['Counter.ARCombatsCompleted']", "2")]
    [InlineData("0.0.0", """{"Blackboard":{"CounterValues":{"a":1}}}""", "Blackboard.CounterValues.a", "1")]
    [
        InlineData(
            "0.10.0", """{"StoryProgress":{"Checkpoints":{"a":3,"b":true,"c":"TRUE","d":"yes","e":2.5,"f":null}}}""", "Checkpoints.Checkpoints",
            """{"a":3,"b":1,"c":1,"d":0,"e":0,"f":0}""")
    ]
    [
        InlineData(
            "0.13.0", """{"Level":10,"Blackboard":{"CounterValues":{"Locks.RaiderLevelWon":9}}}""", "Blackboard.CounterValues",
            """{"Locks.RaiderLevelWon":9,"Locks.EncounterLevelWon":8,"Locks.InfestedLevelWon":8}""")
    ]
    [InlineData("0.13.0", """{"Level":1}""", "Blackboard.CounterValues", """{"Locks.EncounterLevelWon":2,"Locks.RaiderLevelWon":2,"Locks.InfestedLevelWon":2}""")]
    [
        InlineData(
            "1.0.2", """{"CareerQuests":{"ChapterProgresses":[{"ChapterId":"ChapterExplore","State":0,"CoolDownStart":4}]}}""", "Checkpoints.Checkpoints",
            """{"CompleteChapterFirstRotling":1}""")
    ]
    [InlineData("6.0.0", """{"Level":12,"Checkpoints":{}}""", "Level", "0")]
    [InlineData("6.0.0", """{"Level":12,"Checkpoints":{}}""", "Checkpoints", """{"Checkpoints":{"BeginnerPassComplete":1},"CheckpointTimeStamps":{"BeginnerPassComplete":1}}""")]
    [InlineData("6.0.0", """{"Level":0,"Checkpoints":{"Checkpoints":{"TutorialIntroCompleted":1}}}""", "Checkpoints.Checkpoints", """{"TutorialIntroCompleted":1}""")]
    [
        InlineData(
            "9.0.0", """{"Level":3,"Checkpoints":{"Checkpoints":{"GuildBoardTasksContextTutorialIntroCompleted":1}}}""", "Checkpoints.Checkpoints",
            """{"GuildBoardTasksContextTutorialIntroCompleted":1}""")
    ]
    [InlineData("12.0.0", """{"Inventory":[{"Id":"freeroamfuel"}]}""", "Inventory[1]", """{"Amount":1,"Level":1,"Id":"FreeRoamFuel","RefId":0}""")]
    [InlineData("12.0.0", """{"Inventory":[{"Id":"FreeRoamFuel","Amount":0}]}""", "Inventory", """[{"Id":"FreeRoamFuel","Amount":0}]""")]
    [InlineData("13.0.0", """{"LastCombatResults":{"Mission":null,"Companions":[]}}""", "LastCombatResults", """{"Mission":null,"Companions":[],"MissionSubtypeId":""}""")]
    [
        InlineData(
            "15.1.0",
            """{"Checkpoints":{"Checkpoints":{"NewFreeRoamModeAddedCompleted":1,"FreeRoamFirstActivationDone":1,"FreeRoamFirstUseCompleted":1,"PlayerLevel2":1}}}""",
            "Checkpoints.Checkpoints", """{"PlayerLevel2":1}""")
    ]
    [
        InlineData(
            "15.1.0",
            """{"FreeRoamStartedTimestamp":9,"Checkpoints":{"CheckpointTimeStamps":{"FreeRoamFirstActivationDone":1,"FreeRoamFirstGraceTimeCompleted":1}}}""",
            "Checkpoints.CheckpointTimeStamps", """{"FreeRoamFirstActivationDone":1}""")
    ]
    public void Rare_data_is_migrated_as_well(string version, string player, string path, string expected)
    {
        var envelope = ModelEnvelope.Load(StoredPlayers.Pack(JObject.Parse(player), version), null);

        Assert.True(_service.MigrateIfNeeded(envelope));

        var json = JObject.Parse(Encoding.UTF8.GetString(new JsonSerializer().ExtractPayload(envelope.Payload)));
        Assert.Equal(JToken.Parse(expected), json.SelectToken(path), JToken.EqualityComparer);
    }
}
