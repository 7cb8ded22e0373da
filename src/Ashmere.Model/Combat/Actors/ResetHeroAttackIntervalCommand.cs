/*
 * Sets PreviousAttackTime to the present fight time, from which IsWeaponOnCooldown measures. The
 * burst count stays, so within a burst the wait is BurstInterval, otherwise AttackRate. A pending
 * fast reflexes attack still ignores the wait.
 */
namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>Lets a hero wait for its next attack from now on.</summary>
public sealed class ResetHeroAttackIntervalCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatHeroModel> Hero = null!;
    public ModelRef<CombatModel> Combat = null!;

    public ResetHeroAttackIntervalCommand() { }

    public ResetHeroAttackIntervalCommand(CombatHeroModel hero, CombatModel combat)
    {
        Hero = new ModelRef<CombatHeroModel>(hero);
        Combat = new ModelRef<CombatModel>(combat);
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        Hero.Ref.PreviousAttackTime = Combat.Ref.GetTime(context);
    }
}
