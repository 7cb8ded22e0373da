/*
 * Checks the cooldown, fixes the target and whether the head is hit, then starts the next cooldown
 * and counts the shot within its burst. No damage falls here; the hero keeps these choices until
 * the blow lands.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>A hero takes aim. <see cref="HeroAttacksTargetCommand"/> follows when the shot or the blow lands.</summary>
public sealed class HeroDetermineAttackTargetCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public ModelRef<CombatHeroModel> Hero = null!;
    public ModelRef<CombatActorModel> Target = null!;

    public HeroDetermineAttackTargetCommand() { }

    public HeroDetermineAttackTargetCommand(PlayerModel player, CombatHeroModel hero, CombatActorModel target)
    {
        Player = new ModelRef<PlayerModel>(player);
        Hero = new ModelRef<CombatHeroModel>(hero);
        Target = new ModelRef<CombatActorModel>(target);
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var player = Player.Ref;
        var combat = player.Combat!;
        var hero = Hero.Ref;
        var time = combat.GetTime(context);
        if (hero.IsWeaponOnCooldown(time))
            throw new InvalidOperationException("Hero Attack Targeting Command executed before attack rate interval");

        var targeting = new HeroTargetingParameters(context.GetGed().Get<Hero>(hero.Id).HeadShotChance);
        player.TalentEvents.OnHeroTargeting.Invoke(targeting, player.GetTalentHeroId(hero));
        hero.AttackTarget = Target.Ref;
        // Melee blows always count as head shots and draw no random number, so the order of the
        // two conditions affects every later draw from combat.Random.
        hero.NextAttackIsHeadShot = hero.IsMelee || combat.Random.Next() < targeting.HeadshotChance;
        hero.PreviousAttackTime = time;
        // With a BurstSize of 3 the count runs 1, 2, 3, 1. IsWeaponOnCooldown waits BurstInterval
        // while the count is below the size and AttackRate once it is reached.
        hero.CurrentBurstShots = hero.BurstSize > hero.CurrentBurstShots ? hero.CurrentBurstShots + 1 : 1;
    }
}
