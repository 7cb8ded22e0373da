namespace Ashmere.Model;

/// <summary>The player's shots hurt humans more.</summary>
public sealed class HumanKillerPerkTalent : PerkTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.SubscribeToHits(this, Hits.ShotsAtHumans, hit =>
        {
            if (hit.Target != null)
                hit.Damage.AddDamage(GetChancePercentage());
        });
}
