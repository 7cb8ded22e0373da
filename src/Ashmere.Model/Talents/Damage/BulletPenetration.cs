namespace Ashmere.Model;

/// <summary>Nothing comes of it yet.</summary>
public sealed class BulletPenetration : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        // Weapons may have the talent, so it has to exist.
    }
}
