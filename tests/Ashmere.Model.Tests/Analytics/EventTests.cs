namespace Ashmere.Model.Tests;

using Ashmere.Model.Analytics;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

/// <summary>What the backend's analytics hear.</summary>
public sealed class EventTests
{
    public static TheoryData<ModelCommand, string> Reports => new()
    {
        { new UniversalAnalyticsCommand("guild", null), "CustomEventType=guild" },
        { new UniversalAnalyticsCommand("guild", new() { ["size"] = "3" }), "CustomEventType=guild size=3" },
        { new PopupAnalyticsCommand(new() { ["name"] = "Shop" }, 81, 37), "BatteryLevel=81 RealtimeSinceStartup=37 name=Shop" },
        { new VideoAdPlacementAnalyticsCommand("Evening", VideoAdPlacementAnalyticsCommand.PlacementContentState.NoFill), "PlacementId=Evening PlacementState=NoFill" },
        { new CombatModeSelectAnalyticsCommand(true), "CombatModeARSelected=True" },
        { new CombatVideoViewAnalyticsCommand(false), "CombatVideoView=False" },
        { new SharePhotoboothAnalyticsCommand(false), "SharedMedia_Type=video" },
        { new HandleInactivityAnalyticsCommand { KickedPlayers = 2, DemotedPlayers = 1 }, "autokicked_players=2 demoted_players=1" },
    };

    [Theory]
    [MemberData(nameof(Reports))]
    public void A_report_says_only_its_own(ModelCommand command, string fields)
    {
        var game = TestGame.Start();
        var state = game.State();
        game.Run(command);
        Assert.Equal($"{fields} command_type={command.GetType().Name} command_time={game.Time}", Text(game.Platform.Events[^1].Properties!));
        Assert.Equal(state, game.State());
    }

    [Fact]
    public void A_walk_is_reported_by_what_lies_around()
    {
        var game = TestGame.Start();
        game.Player.CurrentlyVisitedRallyFlagId = "flag";
        game.Run(new LocationAnalyticsCommand(new() { ["Stash"] = 3, ["Boss"] = 0 }, new() { ["Stash"] = 1 }, game.Player));
        game.Run(new LocationAnalyticsCommand([], [], game.Player) { Location = new() { Latitude = new(60.5), Altitude = new(520), TimestampUtc = 7 } });
        var events = game.Platform.Events[^2..];
        Assert.StartsWith($"Stash_visible=3 Stash_interactible=1 GuildId={Guid.Empty} RallyFlagId=flag command_type", Text(events[0].Properties!), StringComparison.Ordinal);
        Assert.Equal(
            ("605000000", "5200000000", "7"),
            (events[1].Properties!["locationLatitude"], events[1].Properties!["locationAltitude"], events[1].Properties!["locationTimestampUtc"]));
    }

    [Fact]
    public void An_evening_can_be_told_again_from_its_events()
    {
        var region = new TestRegion();
        var game = region.Join(1);
        game.Give("Ammo", 20);
        game.Give("SafehouseGunToken", 1);
        game.Run(TestMissions.Start(game, MissionType.Encounter));
        game.Run(new TestMissions.FightCommand(game.Player) { SavedRescuees = 2 });
        game.Run(TestMissions.End(game));
        game.Run(new CollectRewardCommand(game.Player, 0, false));
        region.Run(game, new BuildSafehouseToRegionCommand(game.Player, region.Id, 60, 25, "SafehouseGunToken", false));

        (string Command, string Model, string Fact)[] story =
        [
            (nameof(StartEncounterCommand), "ItemModel", "amount=37 amount_delta=-3 model_id=Ammo"),
            (nameof(StartEncounterCommand), "MissionModel", "model_id=p1 type=Encounter"),
            (nameof(EndEncounterMissionCommand), "MissionModel", "is_completed=True"),
            (nameof(EndEncounterMissionCommand), "CombatModel", "rescuees=2"),
            (nameof(CollectRewardCommand), "ItemModel", "amount=300 amount_delta=100 model_id=SoftCurrency"),
            (nameof(BuildSafehouseToRegionCommand), "SafehouseModel", "model_id=SafehouseGunToken"),
        ];
        Assert.All(story, line =>
        {
            var told = Assert.Single(game.Platform.Events, e => e.Properties!["command_type"] == line.Command);
            Assert.Contains(told.Treemap![line.Model], record => Text(record).Contains(line.Fact, StringComparison.Ordinal));
        });
        Assert.Equal("True", game.Platform.Events.Find(e => e.Properties!.ContainsKey("victorious"))!.Properties!["victorious"]);
    }

    [Fact]
    public void Heights_and_places_are_told_as_they_are()
    {
        Assert.Equal(5_200_000_000, CommandLocationInfo.GetValueForEvent((FixedPoint)520));
        Assert.Equal(601_698_570, CommandLocationInfo.GetValueForEvent(60.169857));
        Assert.Equal(-1_800_000_000, CommandLocationInfo.GetValueForEvent(-180.0));
    }

    private static string Text(Dictionary<string, string> fields) => string.Join(" ", fields.Select(field => $"{field.Key}={field.Value}"));
}
