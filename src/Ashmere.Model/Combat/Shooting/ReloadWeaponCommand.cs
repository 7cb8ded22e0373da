namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

public sealed class ReloadWeaponCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<CombatModel> Combat = null!;

    public ReloadWeaponCommand() { }

    public ReloadWeaponCommand(CombatModel combat) => Combat = new ModelRef<CombatModel>(combat);

    public override void Execute(ModelCommandContext context)
    {
        var combat = Combat.Ref;
        combat.ReloadStartedTime = combat.GetTime(context);
        combat.Weapon.ClipAmmo = combat.Weapon.ClipSize;
    }
}
