/*
 * On the first shot of a fight against rotlings, gives each of them a targeting modifier for a
 * limited time, then shows the notification and plays the animation on the talent's owner.
 */
namespace Ashmere.Model;

using Ashmere.Model.Combat;

/// <summary>All rotlings come for the hero first.</summary>
public sealed class Bark : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnFirstShotFired.Subscribe(this, shot =>
        {
            var combat = shot.Combat;
            // The owner must be among the living companions. IsTriggered comes last, so a fight
            // that is ruled out doesn't hand it the fight's random source.
            if (combat.IsHumanEnemiesMission
                || combat.AliveCompanions.Find(companion => companion.Id == TalentOwnerId) is not { } hero
                || !IsTriggered(combat.Random))
                return;
            // The modifier holds an end time, not a length: a shot at 5000 with 3000 ms gives
            // 8000. Only rotlings in the list at this moment get it.
            foreach (var rotling in combat.Rotlings)
                rotling.TemporaryRotlingTargetingModifiers!.Add(
                    new(RotlingTargetingModifiers.PrioritizeHero, shot.Time + GetDurationMs()));
            ShowNotificationOnTarget(
                TalentWorldLocation.Companion,
                hero.RefId,
                (long)GetDuration(),
                TalentDisappearMoment.NextTalentWithSameId);
            PlayTalentAnimation(hero.RefId);
        });
}
