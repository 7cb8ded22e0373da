/*
 * Passes the talent's chance value to the fatigue event as a strength, with no draw.
 */
namespace Ashmere.Model;

/// <summary>The hero is rested sooner.</summary>
public sealed class FastRecovery : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnHeroAddFatigue.Subscribe(this, fatigue => fatigue.ReduceFatigue(GetChancePercentage()));
}
