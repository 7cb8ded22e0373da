namespace Ashmere.Model;

/// <summary>A negative payload shortens the time between shots.</summary>
public sealed class FireRate : StatTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        ChangeWeapon(
            talentEvents, (weapon, before) => weapon.RateOfFire += before.RateOfFire * GetPayload(), TalentType.Weapon);
        ChangeCompanion(
            talentEvents, (hero, before) => hero.BurstInterval += before.BurstInterval * GetPayload(), TalentType.Hero);
    }
}
