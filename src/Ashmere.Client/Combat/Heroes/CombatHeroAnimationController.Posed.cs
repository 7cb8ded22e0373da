namespace Ashmere.Combat;

// Heroes on show: they stand, and now and then look around or see to their weapon.
public sealed partial class CombatHeroAnimationController
{
    private const float InsertTimeMin = 5, InsertTimeMax = 15, WeaponCheckSeconds = 0.1f;

    private FrameRoutine? _weaponCheck;
    private double _nextInsert;
    private bool _isPosed;

    /// <summary>From 0.</summary>
    public int PhotoboothIndex { get; private set; }

    public int PhotoboothNumAnims { get; set; } = 7;

    public void SetMenu(bool isInMenu) => Pose("menu", isInMenu);

    public void SetLoadout(bool isInLoadout) => Pose("loadout", isInLoadout);

    public void SetPhotobooth(bool isInPhotobooth)
    {
        PhotoboothIndex = 0;
        Animation!.SetInteger("photoboothIndex", 0);
        Pose("photobooth", isInPhotobooth);
    }

    /// <summary>Begins the wait for the next look around.</summary>
    public void SetInsert() => _nextInsert = World.Clock.Time + Chance.Range(InsertTimeMin, InsertTimeMax);

    public void NextPhotoboothAnimation(CombatHeroEffectController? effects)
    {
        PhotoboothIndex = (PhotoboothIndex + 1) % PhotoboothNumAnims;
        Animation!.SetInteger("photoboothIndex", PhotoboothIndex);
        _weaponCheck?.Stop();
        _weaponCheck = StartRoutine(ShowWeaponIfHeld(effects));
    }

    private void Pose(string parameter, bool isPosed)
    {
        Animation!.SetBool(parameter, isPosed);
        _isPosed = isPosed;
    }

    private void StopPosing() => (_isPosed, _nextInsert, PhotoboothIndex) = (false, 0, 0);

    private void PlayInserts()
    {
        if (_nextInsert == 0 || World.Clock.Time < _nextInsert)
            return;
        Animation!.SetTrigger(Chance.Value > 0.5f ? "insertA" : "insertB");
        SetInsert();
    }

    /// <summary>A pose that needs both hands says so in its clip, which is known once the animator turns to it.</summary>
    private IEnumerator ShowWeaponIfHeld(CombatHeroEffectController? effects)
    {
        do
            yield return Wait.RealSeconds(WeaponCheckSeconds);
        while (!Animation!.InTransition());
        var holdsWeapon = !Array.Exists(Animation.Next().Clip?.Events ?? [], happening => happening.Operation == nameof(AttackAnimationListener.HideWeapon));
        effects?.SetWeaponVisible(holdsWeapon);
        if (holdsWeapon)
            Get<AttackAnimationListener>()?.PutPicklesAway();
    }
}
