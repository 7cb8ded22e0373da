/*
 * Reduces fatigue by the talent's chance value without a draw, as a support talent for the whole
 * side.
 */
namespace Ashmere.Model;

/// <summary>All heroes are rested sooner.</summary>
public sealed class FatigueReduction : PerkTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        IsSupportTalent = true;
        talentEvents.OnHeroAddFatigue.Subscribe(this, fatigue => fatigue.ReduceFatigue(GetChancePercentage()));
    }
}
