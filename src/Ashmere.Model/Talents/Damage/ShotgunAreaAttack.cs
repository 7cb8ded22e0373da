namespace Ashmere.Model;

using Ashmere.Model.Content;

public sealed class ShotgunAreaAttack : AreaAttackTalent
{
    protected override bool CanReachSeveral(Hit hit) => hit.Attacker!.WeaponClass == WeaponClass.Shotgun;
}
