/*
 * Removes a stun as soon as it is reported, if the draw succeeds and the hero is on the owner's
 * side.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;

/// <summary>Heroes on the owner's side come to at once.</summary>
public sealed class StunResist : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnHeroStunned.Subscribe(this, stun =>
        {
            var hero = stun.TargetHeroModel;
            var isEnemy = hero.AIMode == AIMode.AttackCompanions;
            // The draw comes first, so a stunned hero of the other side uses up a number as well.
            if (!IsTriggered(stun.Random) || isEnemy != IsEnemyOwner())
                return;
            hero.RemoveStun();
            ShowNotificationOnTarget(
                TalentWorldLocation.HumanEnemy,
                hero.RefId,
                TargetedTalentIconDuration,
                TalentDisappearMoment.NextTalentWithSameId);
        });
}
