namespace Ashmere.Model;

/// <summary>An attack that sometimes reaches those beside its target, too.</summary>
public abstract class AreaAttackTalent : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.SubscribeToHits(this, Hits.Attacks, hit =>
        {
            if (TalentType != TalentType.Hero || !CanReachSeveral(hit))
                return;
            var attack = (AreaOfEffectParameters)hit.Damage;
            if (attack.AoEAttackState == AoEAttackState.InitialAttack)
            {
                // The target is one of those in reach, so there has to be another one.
                if (hit.AttackerModel!.AoETargetActors.Count < 2 || !IsTriggered(hit.Random))
                    return;
                hit.AttackerModel.WasPreviousAttackAoE = true;
                attack.PrepareAdditionalAttackTargets();
            }
            else if (attack.AoEAttackState == AoEAttackState.AdditionalAttack)
            {
                if (!IsDrawn(hit.Random, GetSecondaryChancePercentage()))
                {
                    attack.ResetDamage();
                    return;
                }
                attack.AddDamage(GetPayload());
                Notify(hit);
            }
        });

    protected abstract bool CanReachSeveral(Hit hit);

    protected virtual void Notify(Hit hit) => ShowNotification(hit);
}
