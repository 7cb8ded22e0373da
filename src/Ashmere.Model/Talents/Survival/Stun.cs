/*
 * Stuns a human target for the talent's duration if the hit suits the talent and the draw
 * succeeds.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;

/// <summary>Some hits leave humans standing there.</summary>
public sealed class Stun : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.SubscribeToHits(this, Hits.AtHumans, hit =>
        {
            // The draw comes last, so a hit that fails an earlier check takes no number from the
            // random source.
            if (hit.Target is not CombatHeroModel hero || !hit.Suits(this) || hero.IsStunned(hit.Time) || !IsTriggered(hit.Random))
                return;
            hero.TriggerStun(hit.Time, GetDurationMs());
            ShowNotification(hit);
        });
}
