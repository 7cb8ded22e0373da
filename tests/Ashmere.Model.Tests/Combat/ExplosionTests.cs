namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class ExplosionTests
{
    [Fact]
    public void A_grenade_costs_one_waits_for_its_fuse_and_wakes_everybody()
    {
        var fight = Start();
        var combat = fight.Combat;
        List<RotlingModel> all = [.. combat.Rotlings];
        FixedPoint exploded = 0;
        fight.Player.TalentEvents.OnGrenadeExplosion.Subscribe(new HeadShot { AllowInvokeWithNullRequiredOwnerId = true }, time => exploded = time);

        fight.Run(new ThrowThrowableCommand(fight.Player));
        fight.Run(new ThrowThrowableCommand(fight.Player), 3000);
        Assert.Equal((1, 2), (fight.Game.Count("Grenade"), combat.ThrowablesUsed));
        fight.Run(Blast(fight, 1, 0.5, 7, -1));

        // Level 1 and five times the damage, of which fights against humans take the double.
        Assert.Equal([0, 50, 0, 100], all[..4].Select(rotling => (double)rotling.Health));
        Assert.Equal((2, 2, 4), (combat.GrenadeKillCounts.Sum(kind => kind.Count), all.Count - combat.Rotlings.Count, combat.LastNumOfTargetsHitWithThrowable));
        Assert.All(combat.RotlingGroups, herd => Assert.True(herd.RegularShotAggro >= herd.AggroTolerance));
        Assert.Equal(fight.Time, (long)exploded);

        fight.Game.Time -= 501;
        Assert.Equal("DoThrowableDamageCommand executed before detonation time", Refusal(() => fight.Run(Blast(fight, 1), 3000)));
        Assert.Equal("DoThrowableDamageCommand executed with no throwables alive", Refusal(() => fight.Run(Blast(fight, 1), 3000)));
    }

    [Fact]
    public void Throwing_needs_time_and_grenades()
    {
        var fight = Start();
        fight.Run(new ThrowThrowableCommand(fight.Player));
        Assert.Equal("ThrowThrowableCommand executed before rate of fire interval", Refusal(2999));
        Assert.Null(Refusal(1));
        Assert.Null(Refusal(3000));
        Assert.Equal("ThrowThrowableCommand executed with no throwables left", Refusal(3000));

        // The question that the scene asks, and what the command says.
        string? Refusal(long afterMs)
        {
            fight.Game.Time += afterMs;
            var refusal = fight.Combat.GetThrowRefusal(fight.Time, fight.Player.GetCurrentThrowableItem());
            Assert.Equal(refusal, ExplosionTests.Refusal(() => fight.Run(new ThrowThrowableCommand(fight.Player))));
            return refusal;
        }
    }

    [Fact]
    public void A_barrel_blows_covers_away_and_counts_them_for_nobody()
    {
        var fight = Start(MissionType.HumanRaiders);
        var cover = fight.Combat.Covers[0];
        var enemy = fight.Combat.HumanEnemies[0];
        cover.Health = enemy.Health = 50;

        fight.Run(new DoDestructibleDamageCommand(fight.Player, [cover, enemy], [1, 1], "Grenade"));

        Assert.DoesNotContain(cover, fight.Combat.Covers);
        Assert.Contains(enemy, fight.Combat.DeadHumanEnemies);
        Assert.Equal(enemy.Id, Assert.Single(fight.Combat.DestructiblePropKillCounts).Id);
        Assert.ThrowsAny<ArgumentException>(() => new DoDestructibleDamageCommand(fight.Player, [cover], [], "Grenade"));
    }

    [Fact]
    public void At_a_bait_a_blast_scores_by_what_it_kills()
    {
        var fight = Start(MissionType.Bait);
        var combat = fight.Combat;
        fight.Run(new IncrementInfiniteModeWaveCommand(combat, fight.Player));

        fight.Run(new DoDestructibleDamageCommand(fight.Player, [combat.Rotlings[0], combat.Rotlings[1]], [1, 1], "Grenade"));
        Assert.Equal((200, 200, 2), ((double)combat.Score, (double)combat.LastGivenScore, (double)combat.GetMultiplier()));
        fight.Run(new DoDestructibleDamageCommand(fight.Player, [], [], "Grenade"));
        Assert.Equal((200, 1.75), ((double)combat.Score, (double)combat.GetMultiplier()));
    }

    private static TestFight Start(MissionType type = MissionType.Encounter) => TestFight.Start(type, ged =>
    {
        ged.Throwable![0].DetonationSeconds = 2.5;
        foreach (var key in (string[])["HumanEnemies.DestructibleDamageMultiplier", "HumanEnemies.ThrowableDamageMultiplier"])
            ged.Configuration!.Find(row => row.Id == key)!.FixedPointValue = 2;
    });

    private static DoThrowableDamageCommand Blast(TestFight fight, params FixedPoint[] strengths) =>
        new(fight.Player, [.. fight.Combat.Rotlings.Take(strengths.Length)], [.. strengths]);

    private static string? Refusal(Action action) => Record.Exception(action)?.Message;
}
