namespace Ashmere.Model;

/// <summary>The player's shots hurt more for a while after the first companion's death.</summary>
public sealed class SoleSurvivor : PerkTalent
{
    private long _activationTime;

    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        talentEvents.OnCompanionKilled.Subscribe(this, death =>
        {
            if (death.DeadCompanions != 1)
                return;
            _activationTime = (long)death.Time;
            OnPerkTriggered(new(GetType(), new() { ["Duration"] = GetDuration() }));
        });
        talentEvents.SubscribeToHits(this, Hits.Shots, hit =>
        {
            if (_activationTime + GetDurationMs() > hit.Time)
                hit.Damage.AddDamage(GetPayload());
        });
    }
}
