namespace Ashmere.Model;

/// <summary>Strikes harder for a while after an explosion.</summary>
public sealed class GrenadeDamageBoost : Talent
{
    private long _previousGrenadeExplosion;

    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        AllowInvokeWithNullRequiredOwnerId = true;
        talentEvents.OnGrenadeExplosion.Subscribe(this, time => _previousGrenadeExplosion = time);
        talentEvents.SubscribeToHits(this, Hits.Attacks, hit =>
        {
            var leftMs = _previousGrenadeExplosion + GetDurationMs() - hit.Time;
            if (leftMs <= 0)
                return;
            hit.Damage.AddDamage(GetPayload());
            ShowNotificationOnTarget(
                TalentWorldLocation.Companion,
                hit.AttackerModel!.RefId,
                leftMs / 1000f,
                TalentDisappearMoment.NextTalentWithSameId);
        });
    }
}
