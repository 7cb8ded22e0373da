namespace Ashmere.Model;

using Korvane.Sdk.Math;

/// <summary>More pellets, wider apart. Heroes strike harder and less often.</summary>
public sealed class ShotgunArea : StatTalent
{
    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        ChangeWeapon(
            talentEvents,
            (weapon, before) =>
            {
                weapon.BulletSpread += before.BulletSpread * GetChancePercentage();
                weapon.BulletsPerShot += (int)FixedPoint.Round(GetPayload() * before.BulletsPerShot);
            },
            TalentType.Weapon);
        ChangeCompanion(
            talentEvents, (hero, before) => hero.AttackRate += before.AttackRate * GetChancePercentage(), TalentType.Hero);
        talentEvents.SubscribeToHits(this, Hits.Attacks, hit =>
        {
            if (TalentType == TalentType.Hero)
                hit.Damage.AddDamage(GetPayload());
        });
    }
}
