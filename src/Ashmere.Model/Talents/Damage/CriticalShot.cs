namespace Ashmere.Model;

/// <summary>Some hits hurt more.</summary>
public sealed class CriticalShot : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.SubscribeToHits(this, Hits.All, hit =>
        {
            if (!IsTriggered(hit.Random) || !hit.Suits(this))
                return;
            hit.Damage.AddDamage(GetPayload());
            ShowNotification(hit);
        });
}
