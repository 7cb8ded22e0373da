/*
 * Adds the talent's chance value to the headshot chance at each targeting, and announces itself at
 * the left edge when the hero's view spawns.
 */
namespace Ashmere.Model;

/// <summary>The hero aims at heads more often.</summary>
public sealed class HeadShot : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        talentEvents.OnHeroViewSpawned.Subscribe(this, _ => ShowCompanionNotification());
        talentEvents.OnHeroTargeting.Subscribe(this, targeting => targeting.AddHeadshotChance(GetChancePercentage()));
    }
}
