/*
 * Carries a hero's blow from the decision to strike until it lands, and handles what being hurt,
 * healed, seized or killed does to the hero. AttackRotlings, RangeAttackHeroes and
 * MeleeAttackHeroes run once a frame, ask AbleToAttackActor and IsReadyToAttack, and then call
 * Attack. Attack starts the animation and hangs handlers on the animation listener; when the
 * animation reports the hit, AttackConnected raises HeroAttack or shoots wide. Until then
 * _isLanding holds back the next blow. Whatever cuts a blow short has to go through ForgetLanding,
 * or the handlers stay attached and the blow still lands.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Audio;
using DamageAmountType = Ashmere.Combat.CombatController.DamageAmountType;

// How heroes attack, and what happens to them.
public sealed partial class CombatHeroView
{
    /// <summary>
    /// A turn of up to 35 degrees is left to the upper body. Girth is the radius around head and
    /// chest within which a passing shot is felt, and WideAside is how far a deliberate miss goes
    /// to the side.
    /// </summary>
    private const float TurnsFrom = 35, WalksFrom = 0.1f, FlashSeconds = 0.1f, BloodFrom = 300, Girth = 0.22f, WideAside = 0.9f;
    private const long WideShotPauseMs = 3500;

    private static readonly Color s_flash = Color.Hex("#FFF6DC");

    /// <summary>
    /// _isLanding lasts from Attack to AttackConnected. _isAreaLanding can outlast it, since the
    /// area event may come later or not at all. _isFiring holds from the first shot that goes off
    /// until BreakOff.
    /// </summary>
    private bool _isLanding, _isAreaLanding, _isFiring;
    /// <summary>
    /// Compared with Now; Resurrect sets it to 0, so the first wide shot needs no waiting.
    /// </summary>
    private long _nextWideShot;

    /// <summary>For one area attack: what happens when it lands.</summary>
    public Action? HeroAoEAttack { get; set; }

    private bool IsWaitingForAttackConnect => _isLanding;

    public void AttackAnimate(Vector3 hitPoint, bool hitCreature, float bloodFXScale, bool useTargetY, bool showBlood, bool targetCrawling) =>
        Effects!.Attack(hitPoint, hitCreature, bloodFXScale, useTargetY, showBlood, targetCrawling);

    /// <summary>Where the last blow of a melee hero went; empty for "away from it".</summary>
    public string CheckDamageDirection() => _attackAnimationListener?.CheckDamageDirection() ?? "";

    /// <summary>
    /// The edge of the circle counts as inside. A circle around the target needs a Target, and area
    /// types other than the two circles contain nobody.
    /// </summary>
    public bool IsInAoETargetArea(Transform target) => Model!.AreaType switch
    {
        AreaType.TargetCircle => Target != null && Vector3.Distance(Target.Transform.Position, target.Position) <= (float)Model.AoERange,
        AreaType.SelfCircle => Vector3.Distance(Transform.Position, target.Position) <= (float)Model.AoERange,
        _ => false,
    };

    /// <summary>
    /// Target isn't looked at: a melee hero out of cover gives true even when it has nobody to
    /// strike.
    /// </summary>
    public bool IsMeleeAndTargeting() => Model!.IsMelee && !Model.IsInCover(Now);

    public void TriggerTalentAnimation(string talentId) => AnimationController?.TriggerTalentAnimation(talentId);

    /// <summary>By a blast, which is the player's doing.</summary>
    public override void Hurt(float direction, float damage, DamageAmountType damageType) => Hurt(damage, damageType, playerShot: true);

    /// <param name="playerShot">The player's shots interrupt whatever it was about to do.</param>
    public void Hurt(float damage, DamageAmountType damageType, bool playerShot)
    {
        if (playerShot)
        {
            // Breaking off comes with the player's shots alone; damage from others leaves a blow
            // that is under way to land.
            BreakOff();
            StartRoutine(Flash());
        }

        CryOut();
        // Move walks at NavigationModel.MaxSpeed, so the maximum is updated here, too; Stop and Go
        // change just the current speed.
        NavigationModel!.UpdateSpeeds((Korvane.Sdk.Math.FixedPoint)Speed, updateMaxSpeed: true);
        AnimationController!.Hurt();
        _healthBar?.Reduce(damage, damageType);
    }

    /// <summary>The player's shots pass through his companions. They feel the draught.</summary>
    public void FlinchAt(Ray shot)
    {
        if (Head == null || IsDead)
            return;
        var head = Head.Transform.Position;
        // Two points stand for the body: the head, and one at 70 percent of the way up to it.
        if (DistanceTo(head) < Girth || DistanceTo(Vector3.Lerp(Transform.Position, head, 0.7f)) < Girth)
            AnimationController?.Hurt();

        // The cross product with a direction of length 1 is as long as the distance from the line
        // of the shot. A place 3 ahead and 0.2 aside gives 0.2, which is under Girth, so the hero
        // flinches.
        float DistanceTo(Vector3 place) => Vector3.Cross(place - shot.Origin, Vector3.Normalize(shot.Direction)).Length();
    }

    public void CryOut() => AudioEventManager.Instance.PlayEvent(_audioProfile.HitAudioEvent, Owner);

    public void OnHeal()
    {
        AudioEventManager.Instance.PlayEvent("UI/Heal");
        // The bar starts over from the model's current health, with the same settings that
        // InitHealthBar gives to a companion's card.
        _healthBar?.Init(null, (float)Model!.MaxHealth, (float)Model.Health, Model, hideAtStart: false, permanent: true, fadeWhenInCover: false);
    }

    /// <summary>Beaten by rotlings: it runs, and lives.</summary>
    public void Kill()
    {
        Target = null;
        IsDead = true;
        AudioEventManager.Instance.PlayEvent(_audioProfile.DieAudioEvent, Owner);
        // Target is gone already, so a late blow would do nothing, but a waiting area attack would
        // still go off.
        ForgetLanding();
        AnimationController!.Struggle(false);
        AnimationController.EscapeBattle();
    }

    /// <summary>
    /// The inherited Kill does the falling and fills delayedEffectAction; it gets MaxHealth beside
    /// the damage. Added here are the cry, the dropping of a blow under way and the health bar.
    /// </summary>
    public void Kill(
        Vector3 damageDirection, SceneObject? damageObject, float knockbackForce, float damage, DamageAmountType damageType, bool delayEffect, out Action? delayedEffectAction)
    {
        AudioEventManager.Instance.PlayEvent(_audioProfile.DieAudioEvent, Owner);
        Kill(damageDirection, damageObject, knockbackForce, damage, (float)Model!.MaxHealth, delayEffect, out delayedEffectAction);
        ForgetLanding();
        _healthBar?.Reduce(damage, damageType);
    }

    public bool IsEscapingBattle() => AnimationController!.IsEscaping();

    public void ConcludeEscape()
    {
        Target = null;
        AnimationController!.ConcludeEscape();
    }

    /// <summary>
    /// CheckStruggleStatus is the way back: it ends the animation and shows the weapon again. The
    /// blow under way is dropped for good, and the hero stands up because Duck refuses to work
    /// during a struggle.
    /// </summary>
    public override void Struggle(CombatActorView attacker)
    {
        base.Struggle(attacker);
        AnimationController!.Struggle(true);
        RemoveWeapon();
        RaiseUp();
        ForgetLanding();
    }

    public override void ExplosionBloodFX(float bloodFXScale, Vector3 damageDirection, Transform groundPlane)
    {
        // The scale has to exceed 300, and the splash is sized by its ratio to that: 450 gives
        // SplashSize 1.5.
        if (bloodFXScale > BloodFrom && Head != null && DeviceHelpers.IsGoreEnabled())
            RotlingGore.Show(
                CombatAssetHolder.Instance.GoreEffects.BloodEffect, Head.Transform.Position, damageDirection, RotlingGore.SplashSize(bloodFXScale / BloodFrom),
                groundPlane);
    }

    protected override void OnTargetDied()
    {
        base.OnTargetDied();
        CheckStruggleStatus();
    }

    protected override void OnTargetChanged(CombatActorView? previousTarget, CombatActorView? nextTarget)
    {
        // A struggle can end with the attacker's death or with a change away from a target that is
        // dead already, so both paths lead to the same check.
        if (previousTarget is { IsDead: true })
            CheckStruggleStatus();
    }

    /// <summary>Who has a gun turns the upper body first, and the feet only for what is far aside.</summary>
    protected override void RotateTowards(Quaternion targetRotation)
    {
        if (!Model!.IsAvailable(Now))
            return;
        Vector3 wanted = Vector3.Transform(Vector3.UnitZ, targetRotation), ahead = Transform.Forward;
        // The signed angle on the ground from the hero's forward to the wanted direction, in
        // degrees. Facing +Z and wanting +X gives atan2(1, 0), which is 90; wanting -X gives -90.
        var delta = MathF.Atan2(ahead.Z * wanted.X - ahead.X * wanted.Z, ahead.X * wanted.X + ahead.Z * wanted.Z) * 180 / MathF.PI;
        // A walking hero and one without a gun turn with the whole body at once; a standing gunner
        // does so beyond 35 degrees.
        if (MathF.Abs(delta) > TurnsFrom || (float)NavigationModel!.CurrentSpeed > WalksFrom || Model.IsMelee)
            base.RotateTowards(targetRotation);
        // Who is kept from attacking doesn't point the gun at the target, though ShootWide may
        // still fire.
        if (Model.IsMelee || _attackingPrevented)
            AnimationController!.SetTurning(delta);
        else
            AnimationController!.SetAiming(delta, GetAimDown());
    }

    protected override void LimitMovementByLookDirection(Quaternion targetRotation)
    {
        // Melee heroes that fight other heroes skip the limit, so they may move without first
        // facing their way.
        if (!Model!.IsMelee || Model.AIMode == AIMode.AttackRotlings)
            base.LimitMovementByLookDirection(targetRotation);
    }

    /// <summary>Towards those who crawl, from 0 to 1.</summary>
    private float GetAimDown()
    {
        if (Model!.IsMelee || Target is not CombatRotlingView rotling || !rotling.IsCrawling())
            return 0;
        // Ducking halves the angle: a curve value of 0.8 becomes 0.4.
        return CombatAssetHolder.Instance.AimDownDistanceCurve(DistanceTo(rotling)) * (IsDucking() ? 0.5f : 1);
    }

    /// <summary>
    /// Null, an unavailable hero and a stunned one are ruled out first. Against rotlings range
    /// alone decides after that, and cover is ignored. Against heroes, melee needs an available
    /// victim and the right place, while a gunner may fire from cover if AttackWhenInCover allows
    /// it. The place is measured from Target, so callers pass Target here.
    /// </summary>
    private bool AbleToAttackActor(CombatActorView? target)
    {
        var now = Now;
        if (target == null || !Model!.IsAvailable(now) || Model.IsStunned(now))
            return false;
        if (Model.AIMode == AIMode.AttackRotlings)
            return DistanceTo(target) <= (float)Model.MaxAttackRange;
        if (Model.IsMelee && (target is CombatHeroView { Model: { } hero } && !hero.IsAvailable(now) || !IsInMeleeAttackPosition()))
            return false;
        return (!Model.IsMelee && CombatHeroModel.AttackWhenInCover) || !Model.IsInCover(now);
    }

    private void AttackRotlings()
    {
        var able = AbleToAttackActor(Target);
        // A blade stays raised between blows, which is why the check below doesn't wait for the
        // raising in melee.
        AnimationController!.SetRaisedWeapon(able || Model!.IsMelee);
        AnimationController.SetTakingAim(false);
        if (!able || !IsReadyToAttack(Model!.IsMelee))
            return;
        // Has to be set before Attack starts the animation, as the blow depends on whether the
        // victim crawls.
        AnimationController.ToggleAttackCrawling(Target is CombatRotlingView rotling && rotling.IsCrawling());
        Attack();
    }

    private void RangeAttackHeroes()
    {
        var able = AbleToAttackActor(Target);
        AnimationController!.SetRaisedWeapon(able);
        // Called in each frame without a possible shot; it does little once nothing is landing.
        if (!able)
            BreakOff();
        // One aim is enough for a burst.
        AnimationController.SetTakingAim(!_isFiring || Model!.CurrentBurstShots >= Model.BurstSize);
        if (able && IsReadyToAttack(needsNoAim: false))
            Attack();
    }

    private void MeleeAttackHeroes()
    {
        // CanAdvance turns false on arrival, and also in cover or when stunned; then the hero
        // stands, and AbleToAttackActor decides whether it strikes.
        if (CanAdvance() && Target != null)
        {
            Go(NavigationObstacle.Ground(GetTargetAttackPointPosition()), Vector2.UnitY, NavigationModel!.MaxSpeed);
            return;
        }

        _movementState = CompanionMovementState.Stay;
        Stop();
        if (!AbleToAttackActor(Target))
            return;
        AnimationController!.SetRaisedWeapon(true);
        if (IsReadyToAttack(needsNoAim: false))
            Attack();
    }

    /// <summary>
    /// HeroAttack needs a subscriber, even for wide shots. With attacks prevented, the pause
    /// between wide shots applies on top of the weapon's cooldown.
    /// </summary>
    private bool IsReadyToAttack(bool needsNoAim) =>
        (needsNoAim || AnimationController!.IsWeaponRaised()) && !Model!.IsWeaponOnCooldown(Now) && HeroAttack != null && !IsWaitingForAttackConnect
        && (!_attackingPrevented || Now >= _nextWideShot);

    /// <summary>
    /// Call it after IsReadyToAttack: a second call while _isLanding is set would attach
    /// AttackConnected twice, and one swing would hit twice.
    /// </summary>
    private void Attack()
    {
        AnimationController!.Attack();
        if (Model!.IsMelee)
            AudioEventManager.Instance.PlayEvent(_audioProfile.ShotAudioEvent, Owner);
        _isLanding = true;
        // A figure without a listener reports no hit, so both kinds of landing happen at once.
        // Otherwise _isLanding would never be cleared and this would stay its last blow.
        if (_attackAnimationListener == null)
        {
            AttackConnected();
            AOEAttackConnect();
            return;
        }

        _attackAnimationListener.AttackConnected += AttackConnected;
        // Few blows land on an area, so the last one may still wait for that.
        if (!_isAreaLanding)
            _attackAnimationListener.AOEAttackConnect += AOEAttackConnect;
        _isAreaLanding = true;
    }

    private void AttackConnected()
    {
        // Cleared before the check for a target, so that a blow at somebody who has gone doesn't
        // block the next one.
        _isLanding = false;
        _attackAnimationListener?.AttackConnected -= AttackConnected;
        if (Target == null)
            return;
        // From here on RangeAttackHeroes stops asking for aim until the burst is full.
        _isFiring = true;
        // A blade is heard on its way, too, a gun when it goes off.
        AudioEventManager.Instance.PlayEvent(Model!.IsMelee ? _audioProfile.AttackConnectedEvent : _audioProfile.ShotAudioEvent, Owner);
        if (_attackingPrevented)
            ShootWide(Target.Transform.Position);
        else
            HeroAttack?.Invoke(this, Target);
    }

    /// <summary>Who leaves the enemy to the player shoots now and then, and hits nothing.</summary>
    private void ShootWide(Vector3 target)
    {
        // At 10000 the next one is due at 13500.
        _nextWideShot = Now + WideShotPauseMs;
        // HeroAttack isn't raised, so its subscribers don't hear of this shot; it is nothing but
        // effects, at even odds left or right along the world's X axis.
        AttackAnimate(target + new Vector3(Chance.Value < 0.5f ? -WideAside : WideAside, 0, 0), hitCreature: false, 0, useTargetY: false, showBlood: false, targetCrawling: false);
    }

    private void AOEAttackConnect()
    {
        _isAreaLanding = false;
        _attackAnimationListener?.AOEAttackConnect -= AOEAttackConnect;
        HeroAoEAttack?.Invoke();
        // Whoever set the action has to set it again for another area attack.
        HeroAoEAttack = null;
    }

    /// <summary>Whoever is stopped has to raise his weapon and take aim again. A blade swings on, and hits nobody.</summary>
    private void BreakOff()
    {
        // Has to come before ForgetLanding, which clears the flag that is asked here.
        if (_isLanding && !Model!.IsMelee)
            AnimationController!.LowerWeapon();
        ForgetLanding();
        _isFiring = false;
    }

    /// <summary>
    /// May be called at any time. The flags tell which handlers are attached, so they are cleared
    /// last.
    /// </summary>
    private void ForgetLanding()
    {
        if (_isLanding)
            _attackAnimationListener?.AttackConnected -= AttackConnected;
        if (_isAreaLanding)
            _attackAnimationListener?.AOEAttackConnect -= AOEAttackConnect;
        _isLanding = _isAreaLanding = false;
    }

    private void CheckStruggleStatus()
    {
        // Without a living model the hero stays as it is, so a dead one doesn't get its weapon
        // back.
        if (Model is not { IsAlive: true } || !IsStruggling)
            return;
        IsStruggling = false;
        AnimationController!.Struggle(false);
        ActivateWeapon();
    }

    /// <summary>Back from the front, until nobody sees it any more.</summary>
    private void RunAway()
    {
        if (!IsEscapingBattle())
            return;
        // Goes against its own facing, at 1 unit per unit of clock time, until Z is 0 or less.
        // OnFrame calls this for as long as the model is dead.
        if (Transform.Position.Z > 0)
            Transform.Position -= Transform.Forward * World.Clock.Delta;
        else
            ConcludeEscape();
    }

    private IEnumerator Flash()
    {
        _skin?.Tint3 = s_flash;
        yield return Wait.Seconds(FlashSeconds);
        // White is the resting tint, the same that Resurrect sets.
        _skin?.Tint3 = Color.White;
    }
}
