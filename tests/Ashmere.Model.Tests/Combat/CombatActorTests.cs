namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;

public sealed class CombatActorTests
{
    [Theory]
    [InlineData(0, 0, 0, 0, 100)]
    [InlineData(0, 50, 0, -1, 50)]
    [InlineData(500, 100, 0, 0, 100)]
    [InlineData(500, 50, 200, 500, 50)]
    public void Places_open_by_time_or_by_losses(int delay, int percentage, int spawnDelay, int expectedDelay, int expectedPercentage)
    {
        var timing = new SpawnParameters(delay, percentage, spawnDelay);

        Assert.Equal(
            (expectedDelay, expectedPercentage, spawnDelay),
            (timing.ActivationDelayInMillisecondsAfterCombatStart, timing.ActivationOnPercentageOfInitialRotlingsAlive, timing.RotlingSpawnDelayInMilliseconds));
    }

    [Theory]
    [InlineData("3_left", 3)]
    [InlineData("B2.1", 2)]
    [InlineData("12_a.b", 12)]
    [InlineData("Hero", 1)]
    [InlineData("_", 1)]
    public void Places_tell_their_distance(string spawnId, int distance) =>
        Assert.Equal(distance, CombatLayoutHelper.ParseSpawnDistanceFromSpawnId(spawnId));

    [Fact]
    public void A_slower_walk_lasts_until_its_end()
    {
        var actor = new CombatActorModel();

        Assert.True(actor.SlowDownFor(1000, 1.5));
        Assert.False(actor.SlowDownFor(1000, 0.5));

        Assert.Equal((0, 1), ((int)actor.GetSlowDownMultiplier(999), (int)actor.GetSlowDownMultiplier(1000)));
    }

    [Theory]
    [InlineData(1000, true)]
    [InlineData(1001, false)]
    [InlineData(1499, false)]
    [InlineData(1500, true)]
    [InlineData(1999, true)]
    [InlineData(2000, false)]
    public void Heroes_peek_out_of_their_cover(long time, bool isInCover) =>
        Assert.Equal(isInCover, new CombatHeroModel { AggressionStartTime = 1000, PeekInterval = 500 }.IsInCover(time));

    [Fact]
    public void A_stun_keeps_a_hero_from_hiding_and_delays_what_it_was_up_to()
    {
        var hero = new CombatHeroModel { AggressionStartTime = 1000, PeekInterval = long.MaxValue };

        hero.TriggerStun(500, 300);
        Assert.Equal((true, false, 1300), (hero.IsStunned(799), hero.IsStunned(800), hero.AggressionStartTime));
        Assert.Equal((false, true), (hero.IsInCover(799), hero.IsInCover(800)));
        hero.SetCoverTimes(600, 100, 50);
        Assert.Equal(600 + 50 + 200, hero.AggressionStartTime);
        hero.RemoveStun();
        Assert.False(hero.IsStunned(500));
    }

    [Fact]
    public void Kills_count_once_and_by_kind()
    {
        var combat = TestFight.Start().Combat;
        var rotling = combat.Rotlings.Find(rotling => rotling.RotlingType == RotlingType.Regular)!;

        Assert.True(combat.AddKill(rotling, CombatModel.KillAccessory.Headshot | CombatModel.KillAccessory.Grenade));
        Assert.False(combat.AddKill(rotling, CombatModel.KillAccessory.None));
        combat.AddKill(new RotlingModel { RotlingType = RotlingType.Regular, Tags = "Other" }, CombatModel.KillAccessory.None);
        combat.AddKill(combat.Props[0], CombatModel.KillAccessory.None);

        Assert.Equal([(2, "Regular")], combat.KillCounts.Select(count => (count.Count, count.Tags)));
        Assert.Equal((1, 1, 0), (combat.HeadshotKillCounts.Count, combat.GrenadeKillCounts.Count, combat.DestructiblePropKillCounts.Count));
        Assert.Equal(2, combat.RotlingsKilledInWave);
    }
}
