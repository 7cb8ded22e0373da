namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;

/// <summary>How fights open, pause, go on and end.</summary>
public sealed class CombatCourseTests
{
    [Fact]
    public void A_mission_always_brings_the_same_rotlings()
    {
        var (fight, game) = (TestFight.Start(), TestGame.Start());
        game.Time += 12345;
        var again = TestFight.Enter(game);

        Assert.Equal("Crossing", fight.Player.Mission!.Ref.LayoutId);
        Assert.Equal(4, fight.Combat.Rotlings.Count(rotling => rotling.RotlingType == RotlingType.Regular));
        Assert.Equal(Describe(fight), Describe(again));
        Assert.Equal([3, 3], fight.Combat.Rotlings.CountBy(rotling => rotling.SpawnId!).Select(group => group.Value));
        // The farther herd waits until half of the first ones are left, and has more patience.
        var (near, far) = (Get("3_1"), Get("5_1"));
        Assert.Equal((0, 100), (near.Timing.ActivationDelayInMillisecondsAfterCombatStart, near.Timing.ActivationOnPercentageOfInitialRotlingsAlive));
        Assert.Equal((-1, 50), (far.Timing.ActivationDelayInMillisecondsAfterCombatStart, far.Timing.ActivationOnPercentageOfInitialRotlingsAlive));
        Assert.Equal((16, 24), ((int)Math.Round((double)near.Herd.AggroTolerance), (int)far.Herd.AggroTolerance));
        Assert.Equal((100, 500), ((int)fight.Combat.Rotlings[0].Health, (int)fight.Combat.PlayerActor.Health));
        Assert.Equal([TestFight.HeroId], fight.Combat.AliveCompanions.Select(hero => hero.Id));
        Assert.Equal(["Miller"], fight.Combat.GetAliveRescuees());
        Assert.Equal([10, 0], fight.Combat.Props.Select(prop => (int)prop.Health));

        (SpawnParameters Timing, RotlingGroupModel Herd) Get(string spawnId) => (
            fight.Combat.Rotlings.Find(rotling => rotling.SpawnId == spawnId)!.SpawnParameters!,
            fight.Combat.RotlingGroups.Find(group => group.SpawnId == spawnId)!);
        static string Describe(TestFight fight) =>
            string.Join(' ', fight.Combat.Rotlings.Select(rotling => $"{rotling.RotlingType} {rotling.SpawnId} {rotling.RefId}"));
    }

    /// <summary>Four at each of four places. Two of them open at the same time, once a quarter is left.</summary>
    [Fact]
    public void Late_rotlings_wait_for_the_first_ones_to_fall()
    {
        var combat = new CombatModel();
        combat.InitRotlings([.. Enumerable.Range(0, 16).Select(i =>
        {
            var rotling = new RotlingModel { SpawnId = $"5_{1 + i % 4}" };
            rotling.InitSpawnParameters(new SpawnParameters(0, i % 4 == 0 ? 100 : i % 4 == 3 ? 10 : 25, 0));
            return rotling;
        })]);
        var late = new LateRotlings(combat);
        List<(int Kills, int Called)> calls = [];
        for (int alive = 4, killed = 1; alive > 0; killed++)
        {
            var next = late.Call(--alive);
            next.ForEach(_ => late.Arrive());
            alive += next.Count;
            if (next.Count > 0)
                calls.Add((killed, next.Count));
        }

        Assert.Equal([(3, 8), (4, 4)], calls);
    }

    [Fact]
    public void The_map_knows_beforehand_who_waits_in_a_fight()
    {
        var fight = TestFight.Start(change: ged => ged.Rescuee =
            [.. Enumerable.Range(0, 500).Select(i => new Rescuee { Id = $"Miller{i}", SpawnWeight = 1, HealthMultiplier = 10 })]);
        var (ged, mission) = (fight.Game.Ged, fight.Player.Mission!.Ref);
        var level = mission.CurrentLevel + mission.PowerLevelDelta;
        var foreseen = CreateCombatActorsHelpers.ForeseeRescuee(mission.Id, layoutId: null, ged.Get<MissionFlavor>("Street"), level, ged);
        Assert.Equal([foreseen.Id], fight.Combat.GetAliveRescuees());
    }

    [Fact]
    public void Of_all_fights_only_the_last_one_is_remembered()
    {
        var first = TestFight.Start();
        var second = TestFight.Enter(first.Game);
        List<RotlingModel> remembered = [];
        second.Game.Run(context => remembered.AddRange(context.ModelService.GetAllModels().Values.OfType<RotlingModel>()));
        Assert.Equal(second.Combat.Rotlings, remembered);
    }

    [Fact]
    public void Raiders_stand_behind_covers_and_the_next_one_takes_the_place_of_the_dead()
    {
        var fight = TestFight.Start(MissionType.HumanRaiders);
        var combat = fight.Combat;
        var (first, next) = (combat.HumanEnemies[0], combat.HumanEnemies[4]);

        Assert.Equal(6, combat.Covers.Count);
        Assert.Equal((4, 2), (combat.HumanEnemies.Count(IsOnField), combat.AliveCompanions.Count(IsOnField)));
        Assert.Equal(combat.CompanionIds, fight.Player.Heroes.Select(hero => hero.Id));

        combat.StartHumanEnemiesLogic(fight.Time, fight.Game.Ged);
        Assert.True(first.IsInCover(fight.Time + 500));
        Assert.False(first.IsInCover(fight.Time + 501));
        while (first.IsAlive)
            fight.Shoot(ColliderType.Body, first);

        Assert.Equal([first], combat.DeadHumanEnemies);
        Assert.Equal((first.SpawnId, first.Cover, fight.Time + 1500), (next.SpawnId, next.Cover, next.BecomesAvailableTime));
        Assert.Equal((1, true), (combat.KillCounts[0].Count, combat.KillCounts[0].IsHuman));

        static bool IsOnField(CombatHeroModel hero) => hero.IsAvailable(long.MaxValue - 1);
    }

    [Fact]
    public void The_clock_stands_still_in_a_pause_however_often_it_is_asked_for()
    {
        var fight = TestFight.Start();
        var before = fight.Time;

        fight.Run(new PauseCombatCommand(fight.Combat, false));
        fight.Run(new PauseCombatCommand(fight.Combat, true));
        fight.Run(new PauseCombatCommand(fight.Combat, true), 1500);
        fight.Run(new PauseCombatCommand(fight.Combat, false), 2000);
        fight.Run(new PauseCombatCommand(fight.Combat, false), 700);

        Assert.Equal((3500, before + 700), (fight.Combat.PauseDuration, fight.Time));
    }

    [Fact]
    public void Waves_at_a_bait_get_stronger_until_the_last_one_goes_on_for_ever()
    {
        var fight = TestFight.Start(MissionType.Bait);
        var combat = fight.Combat;
        Assert.Equal(0, combat.InfiniteModeCurrentWave);

        for (var wave = 1; wave <= 40; wave++)
        {
            fight.Run(new IncrementInfiniteModeWaveCommand(combat, fight.Player));
            Assert.Equal((wave, Math.Min(wave, 35)), (combat.InfiniteModeCurrentWave, combat.InfiniteModePowerLevel));
            Assert.Equal(Math.Min(wave, 35), combat.GetCurrentBaitWave(fight.Game.Ged).Wave);
        }
        fight.Run(new SpawnInfiniteModeRotlingCommand(combat, RotlingType.Spiked));

        var newcomer = combat.Rotlings[^1];
        Assert.Equal((RotlingType.Spiked, 35, AggroLevel.Attack), (newcomer.RotlingType, newcomer.Level, newcomer.AggroLevel));
    }

    [Fact]
    public void A_fight_ends_when_it_is_won_lost_or_fled_from()
    {
        var fight = TestFight.Start();
        var end = new EndCombatCommand(fight.Player, 60);

        Assert.Throws<InvalidOperationException>(() => fight.Run(end));
        fight.Run(new SetFleeCommand(fight.Combat));
        fight.Run(end);

        Assert.Null(fight.Player.Combat);
    }
}
