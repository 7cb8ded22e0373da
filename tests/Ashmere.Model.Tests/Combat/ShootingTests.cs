namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;

public sealed class ShootingTests
{
    [Theory]
    [InlineData(RotlingType.Regular, ColliderType.Head, 10)]
    [InlineData(RotlingType.Regular, ColliderType.Body, 5)]
    [InlineData(RotlingType.Regular, ColliderType.Helmet, 0)]
    [InlineData(RotlingType.Tank, ColliderType.Head, 5)]
    public void Armour_helmets_and_kinds_lower_the_damage(RotlingType type, ColliderType part, double damage)
    {
        var fight = TestFight.Start();
        var target = fight.Combat.Rotlings.Find(rotling => rotling.RotlingType == type)!;

        var hit = fight.Shoot(part, target)[0];

        // Epic weapons of level 1 do 13.
        Assert.Equal(100 - damage * 1.3, (double)target.Health, 3);
        Assert.Equal((100, target.Health), ((int)hit.Details.ActorHealthBeforeHit, hit.Details.ActorHealthAfterHit));
        Assert.Equal((1, 7, 1), (fight.Combat.ShotsFiredCounts, fight.Combat.Weapon.ClipAmmo, fight.Combat.CurrentShotSequenceHits));
    }

    [Fact]
    public void A_bullet_gets_weaker_with_each_body_and_costs_one_round()
    {
        var fight = TestFight.Start();
        var targets = fight.Combat.Rotlings.FindAll(rotling => rotling.RotlingType == RotlingType.Regular)[..3];

        fight.Shoot(ColliderType.Head, [.. targets]);

        Assert.Equal([13, 6.5, 3.25], targets.Select(target => 100 - (double)target.Health));
        Assert.Equal((7, 0, 0), (fight.Combat.Weapon.ClipAmmo, fight.Combat.CurrentMultiHitShot, fight.Combat.CurrentMultiHitShotMaximum));
    }

    [Fact]
    public void What_a_client_says_of_its_bullet_has_limits()
    {
        var fight = TestFight.Start();
        var target = fight.Combat.Rotlings.Find(rotling => rotling.RotlingType == RotlingType.Regular)!;
        var shot = new ShootCommand(fight.Player);
        shot.UpdateTargets(
        [
            new()
            {
                EntityColliderType = ColliderType.Head,
                PenetrationDepth = int.MaxValue,
                Details = new() { EntityType = CombatEntityType.Rotling, ActorModel = target },
            },
        ]);

        fight.Run(shot);

        Assert.Equal(13 * 0.25, 100 - (double)target.Health);
    }

    [Fact]
    public void Pellets_that_talents_add_fly_too()
    {
        var fight = TestFight.Start();
        (fight.Combat.Weapon.BulletsPerShot, fight.Combat.Weapon.BulletSpread) = (8, 1);

        fight.Run(new SpreadBulletsCommand(fight.Combat));
        Assert.Equal(8, fight.Combat.CurrentBulletSpreadVectors!.Distinct().Count());
        fight.Shoot(ColliderType.None, new CombatActorModel?[8]);
    }

    [Fact]
    public void Weapons_need_rounds_and_time()
    {
        var fight = TestFight.Start();
        var miss = new ShootCommand(fight.Player) { Hits = [default], Targets = [null] };

        fight.Run(miss);
        Assert.Equal("ShootCommand executed before rate of fire interval", Refusal(499));
        Assert.Null(Refusal(1));
        fight.Run(new ReloadWeaponCommand(fight.Combat));
        Assert.Equal("ShootCommand executed before completing reload", Refusal(1999));
        Assert.Null(Refusal(1));
        fight.Combat.Weapon.ClipAmmo = 0;
        Assert.Equal("ShootCommand executed with no ammo", Refusal(1000));

        // The question that the scene asks, and what the command says.
        string? Refusal(long afterMs)
        {
            fight.Game.Time += afterMs;
            var refusal = fight.Combat.GetShotRefusal(fight.Time);
            var ammo = fight.Combat.Weapon.ClipAmmo;
            Assert.Equal(refusal, Record.Exception(() => fight.Run(miss))?.Message);
            Assert.Equal(refusal == null ? ammo - 1 : ammo, fight.Combat.Weapon.ClipAmmo);
            return refusal;
        }
    }

    [Fact]
    public void Bows_are_drawn_first_and_stronger_the_longer()
    {
        var fight = TestFight.Start(change: ged => ged.Weapon!.ForEach(weapon =>
        {
            weapon.WeaponClass = WeaponClass.Bow;
            weapon.ChargedDamageMultiplier = 3;
            weapon.WeaponChargeDelay = 1;
            weapon.WeaponChargeTime = 2;
        }));
        var target = fight.Combat.Rotlings.Find(rotling => rotling.RotlingType == RotlingType.Regular)!;

        Assert.StartsWith(
            "Trying to shoot a charged shot without charging it first.",
            Assert.Throws<InvalidOperationException>(() => fight.Shoot(ColliderType.Head, target)).Message);
        fight.Run(new StartChargingWeaponCommand(fight.Combat), 1000);
        fight.Game.Time += 1000;
        var behind = fight.Combat.Rotlings.FindLast(rotling => rotling.RotlingType == RotlingType.Regular)!;
        fight.Shoot(ColliderType.Head, target, behind);

        Assert.Equal((13 * 2, 13), (100 - (double)target.Health, 100 - (double)behind.Health));
        Assert.False(fight.Combat.ChargingWeapon);
        // Nobody began to draw it.
        var now = new DateTimeOffset(2026, 12, 31, 0, 0, 0, default).ToUnixTimeMilliseconds();
        Assert.Equal(1, DamageHelpers.GetWeaponCharge(fight.Game.Ged.Weapon![0], 0, now));
    }

    [Fact]
    public void A_good_shot_raises_the_multiplier_at_a_bait_and_a_miss_lowers_it()
    {
        var fight = TestFight.Start(MissionType.Bait, ged => ged.Rotling!.ForEach(row => row.HealthMultiplier = 1));
        var combat = fight.Combat;
        fight.Run(new IncrementInfiniteModeWaveCommand(combat, fight.Player));

        fight.Shoot(ColliderType.Head, combat.Rotlings[0]);
        Assert.Equal(CombatModel.ShotEvent.BaitTargetOneshot, combat.LatestShotSequenceEvent);
        Assert.Equal((1.5, 150), ((double)combat.GetMultiplier(), (double)combat.Score));
        fight.Shoot(ColliderType.None, [null]);
        Assert.Equal(CombatModel.ShotEvent.BaitTargetMissed, combat.LatestShotSequenceEvent);

        Assert.Equal((1.25, 1.5, 5), ((double)combat.GetMultiplier(), (double)combat.MaxMultiplier, combat.Rotlings.Count));
    }

    [Fact]
    public void Bursts_are_one_sequence()
    {
        var fight = TestFight.Start(change: ged => ged.Weapon!.ForEach(weapon => (weapon.FireMode, weapon.BurstSize) = (FireMode.Burst, 3)));
        foreach (var (hits, isBurst) in new[] { (1, true), (2, true), (3, false), (1, true) })
        {
            fight.Shoot(ColliderType.Body, fight.Combat.Rotlings[0]);
            Assert.Equal((hits, isBurst), (fight.Combat.CurrentShotSequenceHits, fight.Combat.IsBurstFiring));
        }
    }
}
