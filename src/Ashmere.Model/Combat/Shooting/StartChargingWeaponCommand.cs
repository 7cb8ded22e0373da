namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>Draws the bow. The next shot releases it.</summary>
public sealed class StartChargingWeaponCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;

    public StartChargingWeaponCommand() { }

    public StartChargingWeaponCommand(CombatModel combat) => Combat = new ModelRef<CombatModel>(combat);

    public override void Execute(ModelCommandContext context)
    {
        var combat = Combat.Ref;
        var time = combat.GetTime(context);
        if (combat.GetShotRefusal(time) is { } refusal)
            throw new InvalidOperationException(refusal);
        combat.WeaponChargeStartedTime = time;
        combat.ChargingWeapon = true;
    }
}
