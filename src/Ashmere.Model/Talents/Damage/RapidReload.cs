namespace Ashmere.Model;

/// <summary>The duration is the part of the reload time that is saved.</summary>
public sealed class RapidReload : StatTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        ChangeWeapon(talentEvents, (weapon, before) => weapon.ReloadTime -= before.ReloadTime * GetDuration());
}
