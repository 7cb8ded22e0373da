/*
 * Listens to all hits, decides by the kind of target whether the hit cripples, and shows a
 * notification if the slowdown took hold.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;

/// <summary>Slows whoever is hit in the leg. Heroes know how, too, but humans must come running.</summary>
public sealed class CripplingShot : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.SubscribeToHits(this, Hits.All, hit =>
        {
            // A rotling without immunity is slowed by a leg shot or by any hit with an attacker
            // model. A hero hit by such an attacker is slowed if melee, wherever the hit landed. A
            // missing target gives false, which guards the later use of Target.
            var isCrippled = hit.Target switch
            {
                RotlingModel rotling =>
                    !rotling.HasTalentImmunity(RotlingTalentImmunity.CripplingShot) && (hit.IsLegShot || hit.AttackerModel != null),
                CombatHeroModel hero => hit.AttackerModel == null ? hit.IsLegShot : hero.IsMelee,
                _ => false,
            };
            if (isCrippled && hit.Suits(this) && hit.Target!.SlowDownFor(hit.Time + GetDurationMs(), GetPayload()))
                ShowNotificationOnTarget(
                    hit.Location, hit.Target.RefId, (float)GetDuration(), TalentDisappearMoment.Duration);
        });
}
