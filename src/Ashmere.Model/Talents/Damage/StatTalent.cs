namespace Ashmere.Model;

using Ashmere.Model.Combat;

/// <summary>
/// Changes a weapon or a hero once, when the fight is set up. All talents change by parts of what the value was at first.
/// </summary>
public abstract class StatTalent : Talent
{
    protected void ChangeWeapon(
        TalentEventProxy talentEvents, Action<WeaponModel, WeaponModel> change, TalentType? type = null) =>
        talentEvents.OnWeaponInit.Subscribe(this, init =>
        {
            if (type != null && TalentType != type)
                return;
            change(init.Weapon, init.BaseWeapon);
            ShowPlayerNotification();
        });

    protected void ChangeCompanion(
        TalentEventProxy talentEvents, Action<CombatHeroModel, CombatHeroModel> change, TalentType? type = null)
    {
        talentEvents.OnRotlingMissionCompanionInit.Subscribe(this, Change);
        talentEvents.OnHumanMissionCompanionInit.Subscribe(this, Change);
        talentEvents.OnHeroViewSpawned.Subscribe(this, _ =>
        {
            if (type == null || TalentType == type)
                ShowCompanionNotification();
        });

        void Change(HeroInitParameters init)
        {
            if (type == null || TalentType == type)
                change(init.HeroModel, init.BaseHeroModel);
        }
    }
}
