namespace Ashmere.Model;

public sealed class MeleeAreaAttack : AreaAttackTalent
{
    protected override bool CanReachSeveral(Hit hit) => hit.AttackerModel!.IsMelee;

    protected override void Notify(Hit hit) => ShowNotificationOnTarget(
        TalentWorldLocation.Companion,
        hit.AttackerModel!.RefId,
        TargetedTalentIconDuration,
        TalentDisappearMoment.NextTalentWithSameId);
}
