namespace Ashmere.Combat;

using ObjectPool;

/// <summary>Stands beside the animator and passes on what its clips tell.</summary>
public sealed class AttackAnimationListener : PoolableBehaviour
{
    private string _damageDirection = "";

    /// <summary>The moment in which a blow lands.</summary>
    public event Action? AttackConnected;

    /// <summary>The same for one that hits everybody around.</summary>
    public event Action? AOEAttackConnect;

    /// <summary>Whether somebody waits for a blow to land.</summary>
    public bool IsAwaited => AttackConnected != null;

    /// <summary>Where the blow goes: "Left", "Right", "Down", "DownLeft", "DownRight", or "Zero" for nowhere.</summary>
    public string CheckDamageDirection() => _damageDirection;

    public void TogglePicklejar(bool isPickleJarOn) => Show("Picklejar", isPickleJarOn);

    public void HidePickle() => Show("Pickle", false);

    public override void Resurrect(bool newInstance) => PutPicklesAway();

    public void PutPicklesAway()
    {
        TogglePicklejar(false);
        HidePickle();
    }

    // The rest is called by clips.
    public void RevealPicklejar() => TogglePicklejar(true);

    public void RevealPickle() => Show("Pickle", true);

    public void AttackConnect() => AttackConnected?.Invoke();

    public void OnAOEAttackConnect() => AOEAttackConnect?.Invoke();

    public void OnAOEAttackEffects()
    {
        if (CombatAssetHolder.Instance.MeleeAOEEffect is { } effect)
            PoolManager.PooledInstantiate(effect, Transform.Position, Transform.Rotation, null, worldSpace: true, Activation.TemplateState);
    }

    /// <summary>Heroes on show fire, too.</summary>
    public void OnShotEffects() => Get<CombatHeroEffectController>()?.ShotEffects();

    public void OnSlideBack() => Get<CombatHeroEffectController>()?.MoveWeapon("slideBack");

    public void OnSlideRack() => Get<CombatHeroEffectController>()?.MoveWeapon("slideRack");

    public void OnMagazineOut() => Get<CombatHeroEffectController>()?.MoveWeapon("magazineOut");

    public void OnDraw() => Get<CombatHeroEffectController>()?.MoveWeapon("onDraw");

    public void OnRelease() => Get<CombatHeroEffectController>()?.MoveWeapon("onRelease");

    public void OnAttack() => Get<CombatHeroEffectController>()?.MoveWeapon("onAttack");

    /// <summary>He has cheered enough.</summary>
    public void ToggleUpgrade() => Get<Animator>()?.SetBool("upgrade", false);

    /// <summary>For poses that need both hands.</summary>
    public void HideWeapon() => Get<CombatHeroEffectController>()?.SetWeaponVisible(false);

    public void OnChangeMeleeDirection(string direction) => _damageDirection = direction;

    /// <param name="prop">Hangs in one of the hands.</param>
    private void Show(string prop, bool shown) => Owner.Find(prop)?.Active = shown;
}
