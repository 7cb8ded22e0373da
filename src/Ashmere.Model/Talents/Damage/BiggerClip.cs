namespace Ashmere.Model;

/// <summary>The fight begins with a full clip.</summary>
public sealed class BiggerClip : StatTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents) =>
        ChangeWeapon(talentEvents, (weapon, _) =>
        {
            weapon.ClipSize += (int)GetPayload();
            weapon.ClipAmmo = weapon.ClipSize;
        });
}
