namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>Lets every hero on the player's side whose weapon is of a class strike harder.</summary>
public abstract class SupportTalent(WeaponClass weaponClass) : Talent
{
    public WeaponClass WeaponClass { get; } = weaponClass;

    protected override void Subscribe(TalentEventProxy talentEvents)
    {
        IsSupportTalent = true;
        talentEvents.OnHeroViewSpawned.Subscribe(this, spawn =>
        {
            if (spawn.HeroDefinition.WeaponClass == WeaponClass)
                ShowCompanionNotification();
        });
        talentEvents.SubscribeToHits(this, Hits.Attacks, hit =>
        {
            if (hit.Attacker!.WeaponClass == WeaponClass)
                hit.Damage.AddDamage(GetPayload());
        });
    }
}
