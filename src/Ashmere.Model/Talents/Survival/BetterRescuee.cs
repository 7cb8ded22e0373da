/*
 * Remembers when each survivor was first struck and cancels the damage of blows until the duration
 * has passed. The times belong to one fight and are cleared when the next is set up.
 */
namespace Ashmere.Model;

/// <summary>Survivors take no harm for a while after the first blow.</summary>
public sealed class BetterRescuee : Talent
{
    /// <summary>By the id of the survivor's model.</summary>
    public OrderedDictionary<long, long> StruggleStartedTimes = [];

    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        // Either set-up event clears the times; otherwise an old entry for the same id would count
        // as the first blow.
        talentEvents.OnWeaponInit.Subscribe(this, _ => StruggleStartedTimes = []);
        talentEvents.OnRotlingMissionCompanionInit.Subscribe(this, _ => StruggleStartedTimes = []);
        talentEvents.OnRotlingAttacksRescuee.Subscribe(this, blow =>
        {
            var rescuee = blow.Rescuee.RefId;
            // Adds only the first blow's time, so later blows neither extend the protection nor
            // show the notification again.
            if (StruggleStartedTimes.TryAdd(rescuee, blow.Time))
                ShowNotificationOnTarget(
                    TalentWorldLocation.Rescuee, rescuee, (float)GetDuration(), TalentDisappearMoment.Duration);
            // With a first blow at 1000 and 5000 ms, blows up to 5999 do nothing and one at 6000
            // hurts.
            if (StruggleStartedTimes[rescuee] + GetDurationMs() > blow.Time)
                blow.ResetDamage();
        });
    }
}
