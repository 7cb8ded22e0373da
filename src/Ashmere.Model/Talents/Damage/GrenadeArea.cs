namespace Ashmere.Model;

/// <summary>The player's throwables reach farther.</summary>
public sealed class GrenadeArea : PerkTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        talentEvents.OnGrenadeRadius.Subscribe(this, blast => blast.AddExplosionRadius(GetChancePercentage()));
}
