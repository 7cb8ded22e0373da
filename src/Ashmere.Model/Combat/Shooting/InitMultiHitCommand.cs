namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Announces that the next shot has several hits.</summary>
public sealed class InitMultiHitCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;
    public int HitAmount;

    public InitMultiHitCommand() { }

    public InitMultiHitCommand(CombatModel combat, int hitAmount)
    {
        Combat = new ModelRef<CombatModel>(combat);
        HitAmount = hitAmount;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var combat = Combat.Ref;
        var weapon = context.GetGed().Get<Weapon>(combat.Weapon.Id);
        var limit = combat.Weapon.BulletsPerShot * (weapon.BulletPenetrationAmount + 1);
        if (HitAmount < 1)
            throw new InvalidOperationException($"Hit amount too small at! HitAmount: {HitAmount}");
        if (HitAmount > limit)
            throw new InvalidOperationException(
                $"Invalid hit amount proposed for InitMultiHitCommand! HitAmount: {HitAmount} / {limit}");
        combat.CurrentMultiHitShot = 0;
        combat.CurrentMultiHitShotMaximum = HitAmount;
    }
}
