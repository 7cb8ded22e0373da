namespace Ashmere.Model;

/// <summary>Whoever has killed strikes harder once.</summary>
public sealed class KillingSpree : Talent
{
    private bool _hasScoredAKill;

    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        talentEvents.OnHeroKillsRotling.Subscribe(this, () => _hasScoredAKill = true);
        talentEvents.OnHeroKillsHero.Subscribe(this, () => _hasScoredAKill = true);
        talentEvents.SubscribeToHits(this, Hits.Attacks, hit =>
        {
            if (!_hasScoredAKill)
                return;
            _hasScoredAKill = false;
            hit.Damage.AddDamage(GetPayload());
            ShowNotification(hit);
        });
    }
}
