namespace Ashmere.Model;

/// <summary>Keeps the aim steady.</summary>
public sealed class RecoilReduction : Talent
{
    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        talentEvents.OnWeaponInit.Subscribe(this, _ => ShowPlayerNotification());
        talentEvents.OnWeaponRecoil.Subscribe(this, recoil => recoil.ReduceRecoil(GetChancePercentage()));
    }
}
