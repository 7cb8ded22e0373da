namespace Ashmere.Model.Combat;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Draws where the pellets of the next shot go.</summary>
public sealed class SpreadBulletsCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;

    public SpreadBulletsCommand() { }

    public SpreadBulletsCommand(CombatModel combat) => Combat = new ModelRef<CombatModel>(combat);

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var combat = Combat.Ref;
        combat.CurrentBulletSpreadVectors = new FixedVec2[combat.Weapon.BulletsPerShot];
        foreach (ref var vector in combat.CurrentBulletSpreadVectors.AsSpan())
            vector = combat.DrawOffset(combat.Weapon.BulletSpread);
    }
}
