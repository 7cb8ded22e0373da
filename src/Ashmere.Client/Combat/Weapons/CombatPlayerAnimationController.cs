/*
 * Passes what happens in the fight on to two animators, Animation for the hands and _weapon for
 * what they hold. SetWeaponAnimationController has to run first for each weapon, since it stores
 * the animator that the other methods drive; without one, calls for the weapon do nothing. A bow
 * takes its own path: Fire and SetReload leave its animator alone, and DrawBow, SetCharge and
 * ReleaseBow move it.
 */
namespace Ashmere.Combat;

/// <summary>Drives the player's hands and the weapon in them. The hands' clips call the weapon's movements by name.</summary>
public sealed class CombatPlayerAnimationController : CombatAnimationController
{
    private Animator? _weapon;
    /// <summary>
    /// _swapHands is true for a bow. _fireIntro is true from Resurrect until ToggleIntro, while the
    /// weapon has yet to be taken up.
    /// </summary>
    private bool _swapHands, _fireIntro;

    public CombatWeaponPoints Points { get; private set; } = null!;

    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        _fireIntro = true;
    }

    public void SetWeaponAnimationController(CombatAssetHolder.WeaponAsset weaponAsset, SceneObject weapon)
    {
        _weapon = weapon.Get<Animator>();
        Points = weapon.Get<CombatWeaponPoints>()!;
        Animation!.Overrides = weaponAsset.Animator;
        // Must be set before SetReload below, which reads it.
        _swapHands = Ged.Instance.Get<Weapon>(weaponAsset.Id).WeaponClass == WeaponClass.Bow;
        // The last fight may have ended while he reloaded or drew the bow, and he would still do it.
        SetReload(false);
        SetCharge(0);
        Animation.Play("Hold");
        // He takes it up, unless he shoots at once.
        Animation.SetBool("intro", true);
    }

    public void Fire()
    {
        // A first shot before the end of the intro ends it and puts the weapon into combat itself.
        if (_fireIntro)
        {
            ToggleIntro();
            OnCombatIntro();
        }

        // Set before the trigger, so that the variation is there when the clip is chosen.
        Animation!.SetFloat("attackVariation", Chance.Value);
        Animation.SetTrigger("fire");
        if (!_swapHands)
            _weapon?.SetTrigger("fire");
    }

    /// <param name="speed">Shells or magazines a second.</param>
    public void SetReload(bool reload, float speed = 0)
    {
        Animation!.SetBool("reload", reload);
        // Only the hands learn of a bow's reload, and no speed is set.
        if (_swapHands)
            return;
        Animation.SetFloat("reloadSpeed", speed);
        _weapon?.SetFloat("reloadSpeed", speed);
        _weapon?.SetBool("reload", reload);
    }

    public void SetVariation(float variation) => Animation!.SetFloat("variation", variation);

    public void SetRecoil(float recoil) => Animation!.SetFloat("recoil", recoil);

    public void SetVerticalAim(float aimY) => Animation!.SetFloat("verticalAim", aimY);

    public void DrawBow()
    {
        _weapon?.SetTrigger("onDraw");
        // Clears what the last draw left before charging begins.
        SetCharge(0);
        ToggleCharge(true);
    }

    public void ReleaseBow()
    {
        ToggleCharge(false);
        _weapon?.SetTrigger("onRelease");
        // The hands keep their charge here; OnResetCharge or the next draw clears it.
        _weapon?.SetFloat("charge", 0);
    }

    public void SetCharge(float charge)
    {
        _weapon?.SetFloat("charge", charge);
        Animation!.SetFloat("charge", charge);
    }

    public void ToggleCharge(bool charging) => Animation!.SetBool("charging", charging);

    public void OnSlideRack() => _weapon?.SetTrigger("slideRack");

    public void OnMagazineOut() => _weapon?.SetTrigger("magazineOut");

    public void OnSlideBack() => _weapon?.SetTrigger("slideBack");

    public void OnCollapseStock() => _weapon?.SetTrigger("collapseStock");

    public void OnExtendStock() => _weapon?.SetTrigger("extendStock");

    public void OnCombatIntro() => _weapon?.SetBool("inCombat", true);

    public void ToggleIntro()
    {
        _fireIntro = false;
        Animation!.SetBool("intro", false);
    }

    public void OnResetCharge() => Animation!.SetFloat("charge", 0);

    // Hands don't walk.
    protected override void UpdateSpeed()
    {
    }
}
