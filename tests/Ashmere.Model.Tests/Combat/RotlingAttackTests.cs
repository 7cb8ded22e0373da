namespace Ashmere.Model.Tests;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed class RotlingAttackTests
{
    [Fact]
    public void A_rotling_strikes_at_its_pace()
    {
        var fight = TestFight.Start();
        var rotling = fight.Combat.Rotlings[0];
        var strike = new RotlingAttacksPlayerCommand(fight.Combat.PlayerActor, rotling, fight.Combat);

        fight.Run(strike);
        Assert.Equal(10, fight.Combat.PlayerActor.MaxHealth - fight.Combat.PlayerActor.Health);
        fight.Game.Time += 999;
        Assert.False(rotling.CanAttack(fight.Time));
        Assert.Equal(
            "Rotling Attack Command executed before attack rate interval",
            Assert.Throws<InvalidOperationException>(() => fight.Run(strike)).Message);
        fight.Run(strike, 1);
        Assert.Equal(20, fight.Combat.PlayerActor.MaxHealth - fight.Combat.PlayerActor.Health);
    }

    [Theory]
    [InlineData(MissionType.Encounter, 0, 40 * 60000)]
    [InlineData(MissionType.Bait, 20, 1440000)]
    public void A_companion_rests_for_what_it_lost_and_dies_at_none(MissionType type, int initialFatigue, long fullFatigue)
    {
        var fight = TestFight.Start(change: ged =>
        {
            ged.MissionSubtype![0].MissionType = type;
            ged.MissionSubtype[0].InitialFatigue = initialFatigue;
            ged.PlayerLevel!.ForEach(level => level.FatigueCooldownMinutes = 40);
            ged.Configuration!.Add(TestData.Set("Combat.BaitFatigueMinutes", 30));
            ged.Rotling!.ForEach(row => row.DamageMultiplier = 2.5);
        });
        var companion = fight.Combat.AliveCompanions[0];
        var hero = new HeroModel { Id = companion.Id };
        fight.Game.Run(_ => fight.Player.Heroes.Add(hero));
        companion.Health = companion.MaxHealth = 100;
        var strike = new RotlingAttacksHeroCommand(fight.Player, hero, companion, fight.Combat.Rotlings[0]);

        fight.Run(strike);
        Assert.Equal((75, fullFatigue / 4), ((int)companion.Health, hero.FatiguedUntilUtcUnixMs));
        companion.Health = 5;
        fight.Run(strike, 1000);
        fight.Run(strike, 1000);

        Assert.Equal((0, fullFatigue * 3 / 10), ((int)companion.Health, hero.FatiguedUntilUtcUnixMs));
        Assert.Same(companion, Assert.Single(fight.Combat.DeadCompanions));
        Assert.Empty(fight.Combat.AliveCompanions);
    }

    [Fact]
    public void Talents_protect_survivors()
    {
        var fight = TestFight.Start();
        CombatRescueeModel rescuee = null!;
        fight.Game.Run(context => rescuee = context.ModelService.Create<CombatRescueeModel>());
        rescuee.Init("Miller", 100, "2_1", 1, 1);
        fight.Player.TalentEvents.OnRotlingAttacksRescuee.Subscribe(
            new HeadShot { AllowInvokeWithNullRequiredOwnerId = true },
            attack =>
            {
                Assert.Equal(fight.Time, attack.Time);
                attack.AddDamage(-0.5);
            });

        fight.Run(new PauseCombatCommand(fight.Combat, true));
        fight.Run(new PauseCombatCommand(fight.Combat, false), 5000);
        fight.Run(new RotlingAttacksRescueeCommand(fight.Player, rescuee, fight.Combat.Rotlings[0]));

        Assert.Equal(95, (double)rescuee.Health);
    }
}
