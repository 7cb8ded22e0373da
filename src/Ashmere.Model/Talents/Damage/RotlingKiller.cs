namespace Ashmere.Model;

using Ashmere.Model.Combat;

/// <summary>Hurts rotlings more. Tells so once for each of them.</summary>
public sealed class RotlingKiller : Talent
{
    private CombatActorModel? _previousTarget;

    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.SubscribeToHits(this, Hits.AtRotlings, hit =>
        {
            if (!hit.Suits(this))
                return;
            hit.Damage.AddDamage(GetChancePercentage());
            if (_previousTarget == hit.Target)
                return;
            _previousTarget = hit.Target;
            ShowNotification(hit);
        });
}
