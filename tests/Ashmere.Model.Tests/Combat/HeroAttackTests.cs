namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class HeroAttackTests
{
    [Fact]
    public void Aiming_takes_its_time_and_counts_bursts()
    {
        var fight = TestFight.Start(change: ged => ged.Hero!.ForEach(hero => (hero.BurstSize, hero.BurstInterval) = (3, 0.5)));
        var hero = fight.Combat.AliveCompanions[0];
        List<int> shots = [];
        foreach (var wait in (long[])[1001, 501, 501, 1001, 501, 501])
        {
            fight.Game.Time += wait - 1;
            Assert.True(shots.Count == 0 || hero.IsWeaponOnCooldown(fight.Time));
            Aim(fight, hero, fight.Combat.Rotlings[0], 1);
            shots.Add((int)hero.CurrentBurstShots);
        }

        Assert.Equal([1, 2, 3, 1, 2, 3], shots);
        Assert.Equal("Hero Attack Targeting Command executed before attack rate interval", Refusal(() => Aim(fight, hero, fight.Combat.Rotlings[0], 1)));
    }

    [Theory]
    [InlineData(WeaponClass.Melee, 0, true)]
    [InlineData(WeaponClass.Assault, 0, false)]
    [InlineData(WeaponClass.Assault, 1, true)]
    public void Head_shots_are_chance_and_blows_always_hit_well(WeaponClass weapon, double chance, bool isHeadShot)
    {
        var fight = TestFight.Start(change: ged => ged.Hero!.ForEach(row => (row.WeaponClass, row.HeadShotChance) = (weapon, chance)));
        var (hero, rotling) = (fight.Combat.AliveCompanions[0], fight.Combat.Rotlings[0]);
        var healthBefore = rotling.Health;

        Aim(fight, hero, rotling);
        Assert.Equal(isHeadShot, hero.NextAttackIsHeadShot);
        fight.Run(new HeroAttacksTargetCommand(hero, fight.Player));

        Assert.Equal(isHeadShot ? 1 : 0.5, (double)((healthBefore - rotling.Health) / DamageHelpers.GetHeroDamage(hero, fight.Game.Ged)), 3);
        Assert.Equal((null, false), (hero.AttackTarget, hero.NextAttackIsHeadShot));
        Assert.Equal("Hero Attack Command executed without determining target!", Refusal(() => fight.Run(new HeroAttacksTargetCommand(hero, fight.Player))));
    }

    [Fact]
    public void A_talent_spreads_an_attack_to_everybody_around()
    {
        var fight = TestFight.Start(change: ged => ged.Rotling!.ForEach(row => row.HealthMultiplier = 0.1));
        var hero = fight.Combat.AliveCompanions[0];
        List<RotlingModel> targets = [.. fight.Combat.Rotlings.Take(3)];
        List<AoEAttackState> states = [];
        fight.Player.TalentEvents.OnHeroAttacksRotling.Subscribe(
            new HeadShot { TalentOwnerId = hero.Id },
            attack =>
            {
                states.Add(attack.AoEAttackState);
                if (attack.AoEAttackState == AoEAttackState.InitialAttack)
                    attack.PrepareAdditionalAttackTargets();
            });
        fight.Run(new UpdateAoETargetActorsCommand(hero, [.. targets]));

        Aim(fight, hero, targets[1]);
        fight.Run(new HeroAttacksTargetCommand(hero, fight.Player));

        Assert.Equal([AoEAttackState.InitialAttack, AoEAttackState.AdditionalAttack, AoEAttackState.AdditionalAttack], states);
        Assert.All(targets, target => Assert.True(target.IsDead));
        Assert.Equal((3, 3), (fight.Combat.Rotlings.Count, fight.Combat.GetTotalRotlingKillCount()));
    }

    [Theory]
    [InlineData(false, 5000, true)]
    [InlineData(true, 5000, true)]
    [InlineData(false, -1, true)]
    [InlineData(true, -1, false)]
    public void Covers_take_what_is_no_head_shot_at_somebody_outside(bool isHeadShot, long exitsInMs, bool isCoverHit)
    {
        var fight = TestFight.Start(MissionType.HumanRaiders, ged => ged.Hero!.ForEach(row => row.HeadShotChance = isHeadShot ? 1 : 0));
        var (hero, enemy) = (fight.Combat.AliveCompanions[0], fight.Combat.HumanEnemies[0]);
        var cover = enemy.Cover!.Ref;
        enemy.AggressionStartTime = fight.Time + 2000 + exitsInMs;

        Aim(fight, hero, enemy, 2000);
        fight.Run(new HeroAttacksTargetCommand(hero, fight.Player));

        Assert.Equal((isCoverHit, !isCoverHit), (cover.Health < cover.MaxHealth, enemy.Health < enemy.MaxHealth));
    }

    [Fact]
    public void A_blow_brings_a_shooter_out_of_cover_and_frightens_him()
    {
        var fight = TestFight.Start(MissionType.HumanRaiders);
        var (hero, enemy) = (fight.Combat.AliveCompanions[0], fight.Combat.HumanEnemies[0]);
        hero.IsMelee = true;
        enemy.AggressionStartTime = fight.Time + 9000;

        Aim(fight, hero, enemy);
        fight.Run(new HeroAttacksTargetCommand(hero, fight.Player));

        Assert.Same(hero, enemy.IntimidatedBy);
        Assert.Equal(fight.Time, enemy.AggressionStartTime);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_companion_who_is_hit_outside_ducks_unless_he_shoots_back(bool hasReflexes)
    {
        var fight = TestFight.Start(MissionType.HumanRaiders, ged => ged.Hero!.ForEach(row => row.HeadShotChance = 1));
        var (hero, enemy) = (fight.Combat.AliveCompanions[0], fight.Combat.HumanEnemies[0]);
        if (hasReflexes)
            TalentBase.Create("FastReflexes", fight.Player.TalentEvents, hero.Id, true).Init(new() { Id = "FastReflexes", ChancePercentage = 1 }, TalentType.Hero, 1, 1, 1, 1);
        fight.Run(new StartHumanEnemiesLogicCommand(fight.Combat));

        Aim(fight, enemy, hero);
        Assert.False(hero.IsInCover(fight.Time));
        fight.Run(new HeroAttacksTargetCommand(enemy, fight.Player));

        Assert.Equal((!hasReflexes, hasReflexes), (hero.IsInCover(fight.Time), hero.HasFastReflexesAttack));
    }

    [Fact]
    public void The_last_companion_s_death_begins_the_last_stand()
    {
        var fight = TestFight.Start(MissionType.HumanRaiders, ged => ged.Hero!.ForEach(row => row.HeadShotChance = 1));
        var combat = fight.Combat;
        var enemy = combat.HumanEnemies[0];
        foreach (var companion in combat.AliveCompanions.ToList())
        {
            Assert.False(combat.IsForcedEndActive());
            companion.Health = 1;
            companion.AggressionStartTime = long.MaxValue;
            Aim(fight, enemy, companion);
            fight.Run(new HeroAttacksTargetCommand(enemy, fight.Player));
        }

        Assert.Equal((0, fight.Time + 5000), ((int)combat.PlayerActor.Health, combat.ForcedEndTime));
        Aim(fight, enemy, combat.PlayerActor);
        fight.Run(new HeroAttacksTargetCommand(enemy, fight.Player));
        Assert.Equal(0, combat.PlayerActor.Health);
    }

    [Fact]
    public void After_a_pause_heroes_keep_the_time_of_the_fight()
    {
        var fight = TestFight.Start(MissionType.HumanRaiders);
        var (hero, enemy) = (fight.Combat.AliveCompanions[0], fight.Combat.HumanEnemies[0]);
        Aim(fight, hero, enemy);
        fight.Run(new PauseCombatCommand(fight.Combat, true));
        fight.Run(new PauseCombatCommand(fight.Combat, false), 60000);

        hero.TriggerStun(fight.Time, 1000);
        Assert.Equal("HeroAttacksTargetCommand executed when stunned.", Refusal(() => fight.Run(new HeroAttacksTargetCommand(hero, fight.Player))));
        hero.RemoveStun();
        hero.AggressionStartTime = fight.Time + 9000;
        fight.Run(new ForceExitCoverCommand(hero, fight.Combat));
        fight.Game.Time++;
        Assert.False(hero.IsInCover(fight.Time));
    }

    [Fact]
    public void Charges_last_and_come_back()
    {
        var fight = TestFight.Start(MissionType.HumanRaiders, ged => ged.Hero!.ForEach(row => (row.ChargeDuration, row.TimeToFullCharge) = (2, 3)));
        var charge = new TriggerChargeCommand(fight.Combat.AliveCompanions[0], fight.Combat);

        fight.Run(charge);
        Assert.Equal("Charge triggered while charging!", Refusal(() => fight.Run(charge, 1999)));
        Assert.Equal("Charge triggered before available!", Refusal(() => fight.Run(charge, 3000)));
        fight.Run(charge, 1);
    }

    [Fact]
    public void Healing_costs_a_kit_or_does_nothing()
    {
        const string kit = "ConsumableStaminaRegainSingle";
        var fight = TestFight.Start(MissionType.HumanRaiders);
        var companion = fight.Combat.AliveCompanions[0];
        var heal = new ReviveCompanionCommand(companion, fight.Player, fight.Combat);
        companion.Health = 1;

        Assert.Equal($"Trying to consume item ({kit}) that is not owned!", Refusal(() => fight.Run(heal)));
        Assert.Equal(1, companion.Health);
        fight.Player.Inventory.Add(new ItemModel { Id = kit, Amount = 1 });
        fight.Run(heal);
        Assert.Equal((companion.MaxHealth, 0), (companion.Health, fight.Game.Count(kit)));

        fight.Player.GetItem(kit)!.SetAmount(1);
        companion.Health = 0;
        fight.Run(heal);
        Assert.Equal((0, 1), (companion.Health, fight.Game.Count(kit)));
    }

    private static void Aim(TestFight fight, CombatHeroModel hero, CombatActorModel target, long afterMs = 2000) =>
        fight.Run(new HeroDetermineAttackTargetCommand(fight.Player, hero, target), afterMs);

    private static string? Refusal(Action action) => Record.Exception(action)?.Message;
}
