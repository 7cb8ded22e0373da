namespace Ashmere.Model;

/// <summary>Hurts humans more.</summary>
public sealed class HumanKiller : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.SubscribeToHits(this, Hits.AtHumans, hit =>
        {
            if (hit.Target == null || !hit.Suits(this))
                return;
            hit.Damage.AddDamage(GetChancePercentage());
            ShowNotification(hit);
        });
}
