/*
 * Keeps the time of the first blow and clears the damage of that blow and of later ones until the
 * duration has run out.
 */
namespace Ashmere.Model;

/// <summary>The hero takes no harm for a while after the first blow.</summary>
public sealed class BetterStruggler : Talent
{
    /// <summary>
    /// 0 means that no blow has landed since the last weapon init, so the next one starts the
    /// period.
    /// </summary>
    public long StruggleStartedTime;

    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        talentEvents.OnWeaponInit.Subscribe(this, _ => StruggleStartedTime = 0);
        talentEvents.OnRotlingAttacksHero.Subscribe(this, blow =>
        {
            if (StruggleStartedTime == 0)
            {
                StruggleStartedTime = blow.Time;
                ShowNotificationOnTarget(
                    TalentWorldLocation.Companion,
                    blow.HeroModel.RefId,
                    (float)GetDuration(),
                    TalentDisappearMoment.NextTalentWithSameId);
            }
            // With a start at 10000 and 3 seconds, a blow at 12999 is cleared and one at 13000
            // hurts.
            if (StruggleStartedTime + GetDurationMs() > blow.Time)
                blow.ResetDamage();
        });
    }
}
