namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Ashmere.Model.Map;
using Korvane.Sdk.Math;

public sealed class MissionModelTests
{
    private readonly Ged _ged = TestData.Create(ged =>
    {
        ged.MissionSubtype!.AddRange(
        [
            new() { Id = "Siege", MissionType = MissionType.Encounter, Weight = 1 },
            new() { Id = "Late", MissionType = MissionType.Encounter, Weight = 1000, MinPlayerXPLevel = 5, MaxPlayerXPLevel = 9 },
            new() { Id = "Past", MissionType = MissionType.Encounter, Weight = 1000, EventID = "Fair" },
            new() { Id = "Lost", MissionType = MissionType.Encounter, Weight = 1000, EventID = "NoSuchEvent" },
            new() { Id = "Boss", MissionType = MissionType.HumanRaiders, StaticDifficulty = 7 },
        ]);
    });

    [Fact]
    public void A_point_keeps_its_subtype_for_a_cycle_of_its_own()
    {
        const long cycle = 3600000;
        var offset = MissionModelHelpers.GetSubtypeCycleOffsetMs(_ged, MissionType.Encounter, "p17");
        Assert.Equal((uint)"p17".GetFnv1aHashCode() % cycle, offset);
        var start = 200 * TestData.DayMs - offset;
        Assert.Equal(start + cycle, MissionModelHelpers.GetNextSubtypeChangeTimestamp(start + 1, _ged, MissionType.Encounter, "p17"));

        var subtypes = Enumerable.Range(0, 40).Select(i => GetSubtype(start + i * cycle)).ToList();
        Assert.Equal(["Horde", "Siege"], subtypes.Distinct().Order());
        foreach (var (i, subtype) in subtypes.Index())
        {
            Assert.Equal(subtype, GetSubtype(start + (i + 1) * cycle - 1));
            Assert.Equal(subtype, MissionModelHelpers.GetSubtype(start, _ged, MissionType.Encounter, "p17", i, 1).Id);
        }

        string GetSubtype(long time) => MissionModelHelpers.GetSubtype(time, _ged, MissionType.Encounter, "p17", 0, 1).Id;
    }

    [Fact]
    public void Missions_know_what_they_are()
    {
        var mission = new MissionModel { Type = MissionType.Storyline, StorylineMissionUid = -1, MissionSubtypeId = "Boss", ForcedCompanionsIds = [] };
        Assert.False(mission.IsStoryline || mission.IsHumanEnemiesMission());
        Assert.Equal((MissionType.HumanRaiders, ""), (mission.GetUnwrappedBaseMissionType(_ged), mission.ForcedCompanionId));
        Assert.Equal(
            MissionType.Stash, new MissionModel { Type = MissionType.DynamicStash }.GetUnwrappedBaseMissionType(_ged));

        var flavor = new MissionFlavor { FlavorType = "NightHushling", RotlingType = [new() { Type = RotlingType.Tank }] };
        Assert.Equal(MissionFlavorRotlingTypeComprisal.Unknown, MissionFlavorHelper.GetRotlingTypeComprisal(flavor, RotlingType.Hushling));
        Assert.Equal(MissionFlavorRotlingTypeComprisal.AtLeastOne, MissionFlavorHelper.GetRotlingTypeComprisal(flavor, RotlingType.Tank));
    }

    [Theory]
    [InlineData(false, 2.75, 8)]
    [InlineData(true, 2.75, 6)]
    [InlineData(true, 9.0, 2)]
    public void The_highest_level_follows_the_wins_and_eases_with_absence(bool isReduced, double reduction, int level)
    {
        var ged = TestData.Create(ged => ged.FeatureUnlocks!.Add(new() { Id = "MissionDifficultyReduction", MasterEnabled = isReduced }));
        var player = new PlayerModel();
        Assert.Equal(2, MissionModel.GetCurrentMaxLevel(MissionType.Encounter, player, ged));
        player.Blackboard.SetCounter(BlackboardModel.LocksEncounterLevelWon, 7);
        player.Blackboard.SetFixedPointValue(BlackboardModel.EncounterLevelReduction, reduction);
        Assert.Equal(level, MissionModel.GetCurrentMaxLevel(MissionType.DynamicEncounter, player, ged));
        Assert.Equal((1, 0), (Level(MissionType.Stash), Level(MissionType.Storyline)));

        int Level(MissionType type) => MissionModel.GetCurrentMaxLevel(type, player, ged);
    }

    [Fact]
    public void One_point_in_some_leads_on_to_a_new_level()
    {
        var player = new PlayerModel();
        player.Blackboard.SetCounter(BlackboardModel.LocksEncounterLevelWon, 6);
        var levels = Enumerable.Range(0, 300).Select(index => MissionModel.GenerateDifficultyLevel(
            _ged, index, player, 8, $"p{index}", MissionType.Encounter, _ged.Get<MissionSubtype>("Horde"), index, 5, -1)).ToList();

        // Levels 5 to 7 are open; every third point offers the highest, whatever its draw.
        Assert.Equal([5, 6, 7], levels.Distinct().Order());
        var first = Enumerable.Range(0, 3).Single(start => levels.Where((_, index) => index % 3 == start).All(level => level == 7));
        Assert.Contains(levels.Where((_, index) => index % 3 != first), level => level == 5);
        Assert.Equal(7, MissionModel.GenerateDifficultyLevel(
            _ged, 0, player, 8, "p", MissionType.HumanRaiders, _ged.Get<MissionSubtype>("Boss"), 0, 0, -1));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(3, 3)]
    [InlineData(30, 5)]
    public void Days_away_make_missions_easier(int days, int reduction)
    {
        var game = TestGame.Start();
        game.Time += days * TestData.DayMs;
        game.Run(new RefreshPlayerCommand(game.Player, 0));
        game.Run(new RefreshPlayerCommand(game.Player, 0));
        foreach (var key in new[] { BlackboardModel.EncounterLevelReduction, BlackboardModel.RaiderBaseLevelReduction })
            Assert.Equal(reduction, game.Player.Blackboard.GetFixedPointValue(key, 0));
        game.Run(context => MissionDifficultyReductionCommand.ApplyDifficultyReductionPerWin(
            context, new(game.Player), MissionType.DynamicEncounter));
        Assert.Equal(
            Math.Max(0, reduction - 1), game.Player.Blackboard.GetFixedPointValue(BlackboardModel.EncounterLevelReduction, 0));
    }

    [Fact]
    public void Old_missions_and_contributions_are_forgotten()
    {
        var game = TestGame.Start();
        foreach (var (key, subtype, time) in new[] { ("Fresh", "Horde", 2), ("Old", "Horde", 1), ("Gone", "NoSuchSubtype", 2) })
            game.Run(context =>
            {
                var mission = context.ModelService.Create<MissionModel>();
                (mission.Id, mission.MissionSubtypeId, mission.ExpireTimeUtcUnixMs) = (key, subtype, game.Time + time);
                game.Player.VisitedMissions.Add(key, mission);
            });
        game.Player.SafehouseContributions.Contributions.AddRange(Enumerable.Range(0, 10).Select(age => new PlayerSafehouseContribution { Expiration = game.Time - age }));
        game.Time += 1;
        game.Run(new RefreshPlayerCommand(game.Player, 0));
        // For a clock that is ahead all have run out, so the latest stay.
        Assert.Equal(8, game.Player.SafehouseContributions.Contributions.Count);
        Assert.Equal("Fresh", Assert.Single(game.Player.VisitedMissions).Key);

        game.Ged.Get<Configuration>("ForceResetPersistedMissionsTimestamp").LongValue = game.Time;
        game.Run(new RefreshPlayerCommand(game.Player, 0));
        Assert.Empty(game.Player.VisitedMissions);
    }

    /// <summary>Whoever comes for a fight now and then gets through a town of the first hour, too.</summary>
    [Fact]
    public void What_was_played_in_a_staged_town_stays_played_until_a_reset()
    {
        var game = TestGame.Start();
        game.Run(new MoveToFakeLocationCommand(game.Player, "Farm"));
        Open();
        game.Time += 30 * TestData.DayMs;
        game.Run(new RefreshPlayerCommand(game.Player, 0));
        Assert.ThrowsAny<InvalidOperationException>(Open);
        game.Run(new ResetFakeLocationMissionsCommand(game.Player, "Farm"));
        Open();

        // Nobody needs to know that at home.
        game.Run(new LeaveFakeLocationCommand(game.Player));
        game.Time += 30 * TestData.DayMs;
        game.Run(new RefreshPlayerCommand(game.Player, 0));
        Assert.Empty(game.Player.VisitedMissions);

        void Open() => game.Run(new OpenStashCommand(game.Player, "FarmMarker", FakeLocation.RegionId, "Chest", MissionType.Stash, 3, 0, 24.9, 60.2));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_that_was_closed_during_a_fight_goes_on_days_later(bool areMissionsReset)
    {
        var game = TestGame.Start();
        game.Run(TestMissions.Start(game, MissionType.Encounter));
        game.Time += 2 * TestData.DayMs;
        if (areMissionsReset)
            game.Ged.Get<Configuration>("ForceResetPersistedMissionsTimestamp").LongValue = game.Time;
        game.Run(new RefreshPlayerCommand(game.Player, 0));
        Assert.Empty(game.Player.VisitedMissions);
        Assert.Null(new TestGame(game.Ged, game.Save()).Player.Mission);
    }

    [Fact]
    public void A_map_brings_back_the_won_missions_around_the_player()
    {
        var game = TestGame.Start();
        game.Give("FarhavenMap", 5);
        var (near, far) = (AddWonMission("Near", 60.2), AddWonMission("Far", 60.3));
        for (var use = 0; use < 3; use++)
        {
            near.ExpireTimeUtcUnixMs = game.Time + 1;
            game.Run(new ResetMissionsCommand(game.Player, new GeoCoordinates(24.9, 60.201)));
            game.Run(new ResetMissionsCommand(game.Player, new GeoCoordinates(24.9, 60.201)));
            Assert.Equal((0, game.Time + 1), (near.ExpireTimeUtcUnixMs, far.ExpireTimeUtcUnixMs));
            Assert.Equal(5 - use, game.Count("FarhavenMap")); // The first time is free.
        }

        MissionModel AddWonMission(string key, FixedPoint latitude)
        {
            var mission = new MissionModel(
                key, game.Time + 1, MissionType.Encounter, 24.9, latitude, "Horde", 1, 1, 0, 2, 1, DifficultyLevel.Easy, -1, null, null, false);
            game.Player.VisitedMissions.Add(key, mission);
            return mission;
        }
    }

    [Fact]
    public void Blacklisted_points_stay_off_the_map()
    {
        var list = MissionPointBlacklist.Merge([null, new() { Blacklist = "a,,b" }, new() { Blacklist = "c" }])!;
        Assert.True(list.HasItems());
        Assert.True(list.IsBlacklisted(new MissionPoint { Id = "", SourceId = "c" }));
        Assert.False(list.IsBlacklisted(new MissionPoint { Id = "", SourceId = "" }));
        Assert.Equal("Mission point blacklist, range start timestamp 0, 4 points", list.ToString());
        Assert.Null(MissionPointBlacklist.Merge([]));
    }
}
