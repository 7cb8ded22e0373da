namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Ashmere.Model.Map;

public sealed class MissionPointTests : IDisposable
{
    private readonly TestGame _game = TestGame.Start(ged =>
    {
        ged.MissionSubtype =
        [
            Subtype("Horde", MissionType.Encounter), Subtype("Crowd", MissionType.Encounter), Subtype("Passing", MissionType.DynamicEncounter),
            Subtype("Raid", MissionType.HumanRaiders), Subtype("Nest", MissionType.InfestedSite),
            new() { Id = "Rare", MissionType = MissionType.Encounter, CardRarityRequirement = ItemRarity.Rare },
            new() { Id = "Epic", MissionType = MissionType.Encounter, CardRarityRequirement = ItemRarity.Epic },
            new() { Id = "Closed", MissionType = MissionType.Encounter, PlayRequirement = GameFeature.Storyline },
        ];
        ged.MissionPlacement =
        [
            .. Enum.GetNames<MissionType>().Select(id => new MissionPlacement { Id = id, MissionSubtypeMinutes = 60, LevelProgressFrequency = 3 }),
        ];
        ged.MissionFlavor =
        [
            .. Enumerable.Range(0, 5).Select(i => new MissionFlavor { Id = $"Flavor{i}", FlavorType = "Any", Active = true, Weight = 1, MissionLevelMax = 99 }),
        ];
        ged.HumanEnemyMissionLayout = [new() { Id = "Camp", LayoutType = "Any", Active = true, Weight = 1, MissionLevelMax = 99 }];
        ged.FeatureUnlocks = [new() { Id = "Storyline", MasterEnabled = false }];
    });

    public MissionPointTests() => Ged.Instance = _game.Ged;

    public void Dispose() => Ged.Instance = null;

    [Fact]
    public void Everybody_meets_the_same_until_the_cycle_ends()
    {
        var (here, there) = (Point(), Point());
        Assert.True(Update(here));
        Assert.True(Update(there));
        Assert.Equal((here.MissionSubtype.Id, here.Flavor!.Id, here.Level), (there.MissionSubtype.Id, there.Flavor!.Id, there.Level));

        here.OverrideSubtypeId = "Passing";
        Assert.False(Update(here));
        _game.Time = here.NextModelUpdateScheduled;
        Assert.True(Update(here));
        Assert.Equal("Passing", here.MissionSubtype.Id);
    }

    [Fact]
    public void Without_the_schedule_a_change_of_the_point_shows_at_once()
    {
        _game.Ged.FeatureUnlocks!.Add(new() { Id = "DynamicMissionSchedule", MasterEnabled = false });
        _game.Ged.Initialize();
        var point = Point();
        Assert.True(Update(point));
        Assert.False(Update(point));
        point.OverrideSubtypeId = "Passing";
        Assert.True(Update(point));
        Assert.Equal("Passing", point.MissionSubtype.Id);
    }

    [Fact]
    public void What_is_drawn_follows_the_kind_of_mission()
    {
        var (raid, passing) = (Point(MissionType.HumanRaiders), Point());
        passing.Dynamic = true;
        Assert.Contains("DynamicEncounter", Assert.Throws<InvalidOperationException>(() => passing.Level).Message);
        Update(raid);
        Update(passing);
        Assert.Equal(("Camp", null), (raid.HumanEnemyLayout?.Id, raid.Flavor?.Id));
        Assert.Equal("Passing", passing.MissionSubtype.Id);

        passing.Conceal(1, 2);
        Assert.False(passing.IsRevealed());
        Assert.True(Update(passing));
        passing.ConcealIfNeeded(1, 2);
        Assert.True(passing.IsRevealed());
    }

    [Fact]
    public void A_mission_in_play_stays_as_it_was()
    {
        var point = Point();
        Update(point);
        _game.Run(context =>
        {
            var mission = context.ModelService.Create<MissionModel>();
            mission.Initialize(
                "home", _game.Time + 1000, MissionType.Encounter, 0, 0, "Nest", 1, 17, 0, 1, 1, DifficultyLevel.Easy, -1, null, null, false);
            (mission.FlavorId, mission.CurrentLevel) = ("Flavor4", 18);
            _game.Player.VisitedMissions.Add("46920bcd/home", mission);
        });

        Assert.Equal(("Nest", "Flavor4", 17, 18), Effective(_game.Time));
        Assert.Equal((point.MissionSubtype.Id, point.Flavor!.Id, point.Level, point.Level), Effective(_game.Time + 1000));

        (string, string, int, int) Effective(long now) => (
            point.GetEffectiveMissionSubtype(_game.Ged, _game.Player, now).Id,
            point.GetEffectiveMissionFlavor(_game.Ged, _game.Player, now)!.Id,
            point.GetEffectiveStartMissionLevel(_game.Player, now),
            point.GetEffectiveCurrentMissionLevel(_game.Player, now));
    }

    [Theory]
    [InlineData(MissionType.Encounter, "Horde", 5, LockType.Unlocked)]
    [InlineData(MissionType.Encounter, "Horde", 6, LockType.TooLowEncounterBattleLevelWon)]
    [InlineData(MissionType.InfestedSite, "Nest", 6, LockType.TooLowInfestationBattleLevelWon)]
    [InlineData(MissionType.Stash, "Horde", 6, LockType.Unlocked)]
    [InlineData(MissionType.Storyline, "Horde", 1, LockType.StorylineLock)]
    [InlineData(MissionType.Encounter, "Closed", 1, LockType.FeatureLocked)]
    [InlineData(MissionType.Encounter, "Rare", 1, LockType.MissingRareGun)]
    [InlineData(MissionType.Encounter, "Epic", 1, LockType.MissingEpicHero)]
    public void Missions_are_locked_until_the_player_is_ready(MissionType type, string subtype, int level, LockType expected)
    {
        _game.Player.Blackboard.SetCounter(BlackboardModel.LocksEncounterLevelWon, 4);
        _game.Player.Inventory.RemoveAll(item => _game.Ged.Get<Item>(item.Id) is { Rarity: > ItemRarity.Common });
        _game.Give("Hero1", 1); // Rare.
        var point = Point(type);
        point.SetAsFake();
        (point.MissionSubtype, point.Level) = (_game.Ged.Get<MissionSubtype>(subtype), level);

        Assert.Equal(expected, point.GetLockType(_game.Player, _game.Time));
    }

    private static MissionSubtype Subtype(string id, MissionType type) =>
        new() { Id = id, MissionType = type, Weight = 1, TierCount = 1, UseMissionFlavor = "Any" };

    private static MissionPoint Point(MissionType type = MissionType.Encounter) => new() { Id = "home", RegionId = "46920bcd", Type = type };

    private bool Update(MissionPoint point) => point.Update(_game.Time, _game.Ged, _game.Player, 3);
}
