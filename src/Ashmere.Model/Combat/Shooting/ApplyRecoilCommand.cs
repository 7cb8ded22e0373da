namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Lets the weapon calm down and draws where the next shot goes.</summary>
public sealed class ApplyRecoilCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;

    /// <summary>The trigger of an automatic weapon is held.</summary>
    public bool IsAutomaticFire;

    public ApplyRecoilCommand() { }

    public ApplyRecoilCommand(CombatModel combat, bool isAutomaticFire)
    {
        Combat = new ModelRef<CombatModel>(combat);
        IsAutomaticFire = isAutomaticFire;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var combat = Combat.Ref;
        if (combat.LastShotTime > 0 && !IsAutomaticFire)
        {
            var pauseMs = combat.GetTime(context) - (combat.LastShotTime + combat.Weapon.RateOfFire * 1000);
            var decay = pauseMs / 1000 * context.GetGed().GetConfig<FixedPoint>("Combat.Recoil.DecreaseRate");
            combat.CurrentRecoilRadius = FixedPoint.Max(combat.CurrentRecoilRadius - decay, 0);
        }
        combat.CurrentRecoilVector = combat.DrawOffset(combat.CurrentRecoilRadius);
    }
}
