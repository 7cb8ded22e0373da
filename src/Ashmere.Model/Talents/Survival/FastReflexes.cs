/*
 * Prepares an extra attack when a ranged hero enters cover, if the draw succeeds and the hero is
 * on the owner's side.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;

/// <summary>Heroes on the owner's side shoot back before they hide.</summary>
public sealed class FastReflexes : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnHeroEntersCover.Subscribe(this, cover =>
        {
            var isEnemy = cover.Hero.AIMode == AIMode.AttackCompanions;
            // The draw precedes the comparison of sides, so ranged heroes of the other side use up
            // a number too.
            if (!cover.Hero.IsMelee && IsTriggered(cover.Random) && isEnemy == IsEnemyOwner())
                cover.Hero.PrepareFastReflexesAttack();
        });
}
