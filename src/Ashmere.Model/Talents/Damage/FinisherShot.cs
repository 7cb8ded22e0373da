namespace Ashmere.Model;

/// <summary>Who has little health left loses it sooner.</summary>
public sealed class FinisherShot : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.SubscribeToHits(this, Hits.All, hit =>
        {
            if (hit.Target is not { } target || !hit.Suits(this) || target.Health / target.MaxHealth >= GetChancePercentage())
                return;
            hit.Damage.AddDamage(GetPayload());
            ShowNotification(hit);
        });
}
