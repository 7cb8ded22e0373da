namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class MissionCommandTests
{
    private const string Key = "r/p1";

    private readonly TestGame _game = TestGame.Start();

    private PlayerModel Player => _game.Player;

    [Theory]
    [InlineData(MissionType.Encounter, "Horde", 1)]
    [InlineData(MissionType.DynamicEncounter, "DailyHorde", 1)]
    [InlineData(MissionType.Storyline, "Story", 1)]
    [InlineData(MissionType.HumanRaiders, "Raid", 1)]
    [InlineData(MissionType.HumanBoss, "Boss", 1)]
    [InlineData(MissionType.InfestedSite, "Nest", 3)]
    [InlineData(MissionType.DynamicInfestedSite, "DailyNest", 3)]
    [InlineData(MissionType.RaiderBase, "Camp", 3)]
    public void A_won_mission_pays_for_each_tier_and_rests(MissionType type, string subtype, int tiers)
    {
        _game.Give("Ammo", 20);
        var energy = _game.Count("Ammo");
        Player.Checkpoints.SetPassed(Checkpoint.TutorialIntroCompleted, 1);
        for (var tier = 1; tier <= tiers; tier++)
        {
            Play(type);
            Assert.Equal(energy - 3 * tier, _game.Count("Ammo"));
            Assert.Null(Player.Mission);
            Assert.Equal((subtype, true, 6), (Player.LastCombatResults!.MissionSubtypeId, Player.LastCombatResults.Victorious, Player.LastCombatResults.RotlingsKilled));
            Rest();
        }
        if (tiers > 1)
        {
            Assert.Equal(tiers - 1, Player.AwardedRewards.Count);
            _game.Run(new ClaimCompletionRewardCommand(Player));
        }
        Assert.Equal(tiers, Player.AwardedRewards.Count);
        Assert.All(Player.AwardedRewards, reward => Assert.False(reward.IsEmpty()));
        Assert.Equal(tiers, Player.Blackboard.GetCounter(BlackboardModel.CounterCombatsCompleted, 0));

        // Half of an hour: the player's level brings encounters back sooner. Sites keep the time of their first tier.
        Assert.Equal(tiers + 1, Player.VisitedMissions[Key].Tier);
        Assert.ThrowsAny<InvalidOperationException>(() => _game.Run(TestMissions.Start(_game, type)));
        _game.Time = Player.VisitedMissions[Key].ExpireTimeUtcUnixMs;
        Play(type);
        Assert.Equal(2, Player.VisitedMissions[Key].Tier);
    }

    [Theory]
    [InlineData(MissionType.Encounter)]
    [InlineData(MissionType.DynamicEncounter)]
    [InlineData(MissionType.Storyline)]
    [InlineData(MissionType.HumanRaiders)]
    [InlineData(MissionType.HumanBoss)]
    [InlineData(MissionType.InfestedSite)]
    [InlineData(MissionType.DynamicInfestedSite)]
    [InlineData(MissionType.RaiderBase)]
    public void A_lost_first_tier_is_forgotten_and_pays_nothing(MissionType type)
    {
        // Ids are unique in their region only.
        _game.Run(TestMissions.Start(_game, MissionType.Stash, "p2"));
        var neighbour = Player.VisitedMissions["r/p2"];
        neighbour.Id = "p1";
        Player.VisitedMissions.Add("other/p1", neighbour);
        Player.VisitedMissions.Remove("r/p2");
        Player.AwardedRewards.Clear();

        Play(type, isVictory: false);
        Assert.Equal(["other/p1"], Player.VisitedMissions.Keys);
        Assert.Empty(Player.AwardedRewards);
        Assert.Equal((false, 0), (Player.LastCombatResults!.Victorious, Player.LastCombatResults.Rescuees!.Length));
        Rest();
        if (type is not (MissionType.InfestedSite or MissionType.DynamicInfestedSite or MissionType.RaiderBase))
            return;

        Play(type);
        Assert.InRange(Player.VisitedMissions[Key].CurrentLevel, 4, 5);
        Rest();
        Play(type, isVictory: false);
        Assert.Equal(2, Player.VisitedMissions[Key].Tier);
    }

    [Fact]
    public void Won_stages_stay_when_the_rotlings_there_are_no_more_in_the_game()
    {
        Play(MissionType.InfestedSite);
        var site = Player.VisitedMissions[Key];
        site.FlavorId = "Gone";
        _game.Ged.Get<MissionSubtype>("Nest").UseMissionFlavor = "Swarm";
        _game.Ged.MissionFlavor!.Add(new() { Id = "Known", Active = true, FlavorType = "Swarm", MissionLevelMax = 9, Weight = 1 });
        _game.Run(new RefreshPlayerCommand(Player, 0));
        site.LayoutId = "Gone";
        _game.Run(new RefreshPlayerCommand(Player, 0));
        Assert.Equal((2, "Known", null), (Player.VisitedMissions[Key].Tier, site.FlavorId, site.LayoutId));
    }

    [Fact]
    public void A_stash_opens_once_and_costs_nothing()
    {
        var energy = _game.Count("Ammo");
        foreach (var type in new[] { MissionType.Stash, MissionType.DynamicStash })
        {
            Player.AwardedRewards.Clear();
            _game.Run(TestMissions.Start(_game, type, $"{type}"));
            Assert.ThrowsAny<InvalidOperationException>(() => _game.Run(TestMissions.Start(_game, type, $"{type}")));
            Assert.Equal(GachaSource.OpenStash, Assert.Single(Player.AwardedRewards).Source);
            var mission = Player.VisitedMissions[$"r/{type}"];
            Assert.True(mission.IsCompleted());
            _game.Time = mission.ExpireTimeUtcUnixMs;
            _game.Run(TestMissions.Start(_game, type, $"{type}"));
            Assert.Equal(2, Player.AwardedRewards.Count);
        }
        Assert.Equal((energy, 0), (_game.Count("Ammo"), Player.LastMissionEnergyCost));
        Assert.Null(Player.Mission);
        Assert.Equal(4, Player.Blackboard.GetCounter(BlackboardModel.CounterStashCollected, 0));
    }

    [Theory]
    [InlineData(MissionType.Stash, 50, 0)]
    [InlineData(MissionType.DynamicStash, 50, 30)]
    [InlineData(MissionType.DynamicStash, 0, 0)]
    public void Only_a_stash_of_the_day_may_tire_and_none_ends_a_rest(MissionType type, int initialFatigue, int minutes)
    {
        foreach (var subtype in _game.Ged.MissionSubtype!)
            subtype.InitialFatigue = initialFatigue;
        Player.Heroes.Add(new HeroModel { Id = Player.CurrentCompanionId!, FatiguedUntilUtcUnixMs = _game.Time + 7 });
        _game.Run(TestMissions.Start(_game, type, $"{type}"));
        Assert.Equal(_game.Time + (minutes == 0 ? 7 : minutes * 60000), Player.Heroes[0].FatiguedUntilUtcUnixMs);
    }

    [Fact]
    public void Fights_count_for_life_from_the_first_town_after_the_harbour()
    {
        // Before there is a map, in the harbour, and in a town of those who keep to themselves where they live.
        foreach ((var place, var category, var fights) in new[] { (null, "Tutorial", 0), ("Farm", "Tutorial", 0), ("Farm", "Ring", 1) })
        {
            _game.Ged.Get<FakeLocation>("Farm").Category = category;
            Play(MissionType.Encounter, fight: _ => Player.CurrentlyVisitedFakeLocationId = place);
            Assert.Equal(fights, Player.Blackboard.GetCounter(BlackboardModel.CounterMissionPlayed, 0));
            Player.CurrentlyVisitedFakeLocationId = null;
            _game.Time += TestMissions.HourMs;
        }
    }

    [Fact]
    public void Harder_missions_come_to_those_who_lose_nobody()
    {
        Play(MissionType.Encounter, fight: fight => fight.LostRescuees = 1);
        Assert.Equal(1, Player.Blackboard.GetCounter(BlackboardModel.LocksEncounterLevelWon, 0));
        _game.Time += TestMissions.HourMs;
        Play(MissionType.Encounter, fight: fight => fight.SavedRescuees = 2);
        Assert.Equal(3, Player.Blackboard.GetCounter(BlackboardModel.LocksEncounterLevelWon, 0));
        Assert.Equal(["Miller0", "Miller1"], Player.LastCombatResults!.Rescuees!);
    }

    [Theory]
    [InlineData(MissionType.Encounter, true, 100, 30)]
    [InlineData(MissionType.HumanRaiders, true, 100, 0)]
    [InlineData(MissionType.HumanRaiders, true, 25, 45)]
    [InlineData(MissionType.HumanRaiders, true, 0, 60)]
    [InlineData(MissionType.HumanRaiders, false, 100, 60)]
    public void A_fight_tires(MissionType type, bool isVictory, int health, int minutes)
    {
        Player.Heroes.Add(new HeroModel { Id = "Hero2" });
        _game.Run(new EquipCompanionCommand(Player, "Hero2"));
        _game.Run(new SetHeroTeamCommand(Player, ["Hero2", "Hero3", "Hero4"]));
        Play(type, isVictory, fight => fight.CompanionHealth = health);
        Assert.Equal(_game.Time + minutes * 60000, Player.GetHero("Hero2")!.FatiguedUntilUtcUnixMs);
    }

    [Fact]
    public void A_story_mission_pays_once_and_leads_on()
    {
        Play(MissionType.Storyline);
        Assert.Equal("StoryGacha", Assert.Single(Player.AwardedRewards).ID);
        Assert.Equal(1, Player.StorylineProgress!.CurrentMission!.Uid);
        _game.Time += TestData.DayMs;
        Play(MissionType.Storyline);
        Assert.Single(Player.AwardedRewards);
    }

    [Fact]
    public void A_lesson_can_be_repeated_and_then_never_comes_back()
    {
        for (var i = 0; i < 2; i++)
        {
            _game.Run(new StartTutorialMissionCommand(Player, "Quay", null, "Quay", "Video", MissionType.Encounter, "Lesson", 1));
            Assert.Equal((1, "Quay"), (Player.Mission!.Ref.Tier, Player.Mission.Ref.LayoutId));
            _game.Run(new TestMissions.FightCommand(Player));
            _game.Run(TestMissions.End(_game));
        }
        Assert.Equal(["Video", "Video"], Player.AwardedRewards.Select(reward => reward.ID));
        Assert.Equal(long.MaxValue, Player.VisitedMissions["TutorialRegion/Quay"].ExpireTimeUtcUnixMs);
    }

    [Fact]
    public void An_attempt_at_a_tournament_takes_one_ticket_for_all_its_stages()
    {
        _game.Give("TournamentTicket", 2);
        Player.SetTournamentLoadOut(0, ["Hero2", "Hero3", "Hero4"], ["Weapon3", "Weapon3", "Weapon3"]);
        for (var stage = 1; stage <= 2; stage++)
        {
            Player.Heroes.Clear();
            _game.Run(new StartTournamentMissionCommand(Player, "0_0_0_0", "Stages", 0, 0, 0, "Hero2", "Weapon3"));
            Assert.Equal((1, stage), (_game.Count("TournamentTicket"), Player.Mission!.Ref.Tier));
            _game.Run(new TestMissions.FightCommand(Player) { Score = 100 * stage });
            _game.Run(TestMissions.End(_game));
            Assert.Equal(stage - 1, Player.AwardedRewards.Count);
        }
        Assert.Equal(200, Player.BaitInfoList[0].BestScore);
        Assert.False(Player.Tournament.Data[0].CanAttempt);
    }

    [Fact]
    public void A_place_outside_the_playable_area_gives_nothing()
    {
        Player.Checkpoints.SetPassed(Checkpoint.TutorialIntroCompleted, 1);
        _game.Ged.Get<Configuration>("Map.PlayableLocations.EnableGeoblocking").BoolValue = true;
        _game.Ged.PlayableArea = [.. new[] { (0, 0), (0, 1), (1, 1), (1, 0) }.Select((corner, i) => new PlayableArea
        {
            Id = $"{i}", Name = "Island", Longitude = corner.Item1, Latitude = corner.Item2,
        })];
        foreach (var type in new[] { MissionType.Stash, MissionType.Encounter, MissionType.RaiderBase })
        {
            var state = _game.State();
            var error = Assert.Throws<InvalidOperationException>(() => _game.Run(TestMissions.Start(_game, type)));
            Assert.Equal("Mission p1 at (lat 60.200 lon 24.900) is not in whitelisted area", error.Message);
            Assert.Equal(state, _game.State());
        }
    }

    private void Play(MissionType type, bool isVictory = true, Action<TestMissions.FightCommand>? fight = null)
    {
        _game.Run(TestMissions.Start(_game, type));
        var command = new TestMissions.FightCommand(Player);
        fight?.Invoke(command);
        _game.Run(command);
        _game.Run(TestMissions.End(_game, isVictory));
    }

    private void Rest()
    {
        foreach (var hero in Player.Heroes)
            hero.FatiguedUntilUtcUnixMs = 0;
    }
}
