/*
 * Starts a hero's charge after checking that none is running and that the last one has recharged.
 * While it lasts, HeroAttacksTargetCommand multiplies his damage against other heroes.
 */
namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>A companion fights harder for a while.</summary>
public sealed class TriggerChargeCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatHeroModel> Hero = null!;
    public ModelRef<CombatModel> Combat = null!;

    public TriggerChargeCommand() { }

    public TriggerChargeCommand(CombatHeroModel hero, CombatModel combat)
    {
        Hero = new ModelRef<CombatHeroModel>(hero);
        Combat = new ModelRef<CombatModel>(combat);
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var hero = Hero.Ref;
        var time = Combat.Ref.GetTime(context);
        // With a start at 10000, a duration of 5000 ms and 20000 ms to recharge, this refuses
        // until 15000 and the next check until 35000.
        if (time < hero.ChargeStartedTime + hero.ChargeDuration.ToMilliseconds())
            throw new InvalidOperationException("Charge triggered while charging!");
        if (!hero.IsChargeAvailable(time))
            throw new InvalidOperationException("Charge triggered before available!");
        hero.TriggerCharge(time);
    }
}
