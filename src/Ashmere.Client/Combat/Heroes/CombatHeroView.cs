/*
 * Ties a hero's life in a fight together: setup, the choice made in each frame, the rotlings it
 * holds, and the return to the pool. Model has to be set before Init, and Init has to run before
 * Restart, which builds the controllers, colliders and health bar from what Init stored. OnFrame
 * then picks one path: cutscene, flight, waiting for the first shot, or the handler for the hero's
 * AI mode. Recycle undoes what Init and Restart attached, so that the pooled object can serve
 * again.
 */
namespace Ashmere.Combat;

using Ashmere.Audio;
using Ashmere.Map;
using Ashmere.Model.Combat;
using Korvane.Sdk.Math;
using ObjectPool;

/// <summary>
/// A companion of the player, or somebody who fights against him. The fight's model decides what counts: when a weapon is
/// ready, who is behind a cover or stunned, and what a hit does. Here heroes choose their place, take aim and strike.
/// </summary>
public sealed partial class CombatHeroView : CombatActorView
{
    private const float MeleeTurningSpeed = 140, RangedTurningSpeed = 90, SecondsToStartPosition = 1.2f;

    /// <summary>
    /// The parts that TakeColliders added itself, so that Recycle removes these and leaves those
    /// that the figure brought along.
    /// </summary>
    private readonly List<CombatCollider> _additionalColliders = [];
    /// <summary>
    /// Kept in step with the rotlings' Target by TryAggroTarget, and never longer than
    /// MaxAggroTargets through it.
    /// </summary>
    private readonly List<CombatRotlingView> _currentAggroTargets = [];
    private List<float> _peekDirections = [];
    private CombatController? _combat;
    private CombatCamera _combatCamera = null!;
    private HeroAudioProfile _audioProfile = null!;
    private Transform _groundPlane = null!;
    private AttackAnimationListener? _attackAnimationListener;
    /// <summary>
    /// _healthBar is the one in use. _floatingHealthBar is set just when the bar came from the
    /// camera, and then Recycle has to give it back; a card's bar is merely let go.
    /// </summary>
    private CombatHealthBar? _healthBar, _floatingHealthBar;
    private ShadowBlobController? _shadowBlob;
    private SceneObject? _winterBreathing;
    private FigureView? _skin;
    private FixedPoint _speedToStartPosition;
    /// <summary>
    /// How far inside the attack range an advance or a retreat goes on before it ends.
    /// </summary>
    private float _advanceMovementBuffer, _retreatMovementBuffer;
    private bool _companion, _isAREnabled, _isStunned, _movingPrevented, _attackingPrevented;

    /// <summary>A shot or a blow has landed.</summary>
    public event HeroAttackEventHandler? HeroAttack;

    [NotCopied]
    public CombatHeroModel? Model { get; set; }

    public override CombatActorModel? ActorModel => Model;

    public CombatHeroAnimationController? AnimationController { get; private set; }

    public CombatHeroEffectController? Effects { get; private set; }

    public SceneObject? Head { get; private set; }

    /// <summary>Whoever is nearest of those that it fights.</summary>
    [NotCopied]
    public CombatActorView? NearestActor { get; set; }

    /// <summary>Where those without a gun strike it from.</summary>
    public MeleeAttackPoint? AttackPoint { get; private set; }

    /// <summary>How many rotlings it draws upon itself.</summary>
    public int MaxAggroTargets { get; private set; }

    /// <summary>
    /// Works between Init and Recycle, while _combat is set.
    /// </summary>
    private long Now => _combat!.GetTime();

    public void Init(
        HeroAudioProfile audioProfile, CombatController combatController, WeaponClass weaponClass, Transform groundPlane, CombatCamera combatCamera,
        MeleeAttackPoint? attackPoint, bool isAREnabled, bool isCompanion, int maxAggroTargets)
    {
        (_audioProfile, _combat, _groundPlane, _combatCamera) = (audioProfile, combatController, groundPlane, combatCamera);
        (AttackPoint, _isAREnabled, _companion, MaxAggroTargets) = (attackPoint, isAREnabled, isCompanion, maxAggroTargets);
        var isMelee = weaponClass == WeaponClass.Melee;
        // Attack ranges of 4 and 24 give 20, hence an advance buffer of 10 and a retreat buffer of
        // 4. Melee heroes get 0 for both.
        var range = (float)(Model!.MaxAttackRange - Model.MinAttackRange);
        (_advanceMovementBuffer, _retreatMovementBuffer) = isMelee ? (0, 0) : (range * 0.5f, range * 0.2f);
        TurningSpeed = isMelee ? MeleeTurningSpeed : RangedTurningSpeed;
        // Recycle takes this handler off again, for which it still needs _combat.
        combatController.FirstShotFired += OnFirstShotFired;
    }

    /// <param name="healthBar">That of the companion's card; null for one over the head.</param>
    public void InitHealthBar(CombatHealthBar? healthBar)
    {
        // With AR on and no card there is no bar at all, so _healthBar may stay null.
        _floatingHealthBar = healthBar != null || _isAREnabled ? null : _combatCamera.AddHealthBar();
        _healthBar = healthBar ?? _floatingHealthBar;
        var isFixed = healthBar != null;
        _healthBar?.Init(isFixed ? null : Head, (float)Model!.MaxHealth, (float)Model.Health, Model, hideAtStart: false, permanent: isFixed, fadeWhenInCover: !isFixed);
        _healthBar?.SetInCover(Model!.IsInCover(Now));
    }

    public void SetCoverDirections(List<float> directions) => _peekDirections = directions;

    public bool IsMelee() => Model!.IsMelee;

    public void PreventMoving() => _movingPrevented = true;

    public void AllowMoving() => _movingPrevented = false;

    /// <summary>
    /// A prevented hero still fires now and then, but through ShootWide, without raising
    /// HeroAttack.
    /// </summary>
    public void SetAttackPrevention(bool prevented) => _attackingPrevented = prevented;

    public void ActivateWeapon() => Effects?.SetWeaponVisible(true);

    public void RemoveWeapon() => Effects?.SetWeaponVisible(false);

    /// <summary>
    /// Resets the state that Recycle leaves behind, so that a hero from the pool doesn't start
    /// stunned or held back.
    /// </summary>
    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        (_isStunned, _movingPrevented, _attackingPrevented, _movementState, _nextWideShot) = (false, false, false, CompanionMovementState.Stay, 0);
        _skin = Owner.GetBelow<FigureView>(includeInactive: true);
        _skin?.Tint3 = Color.White;
    }

    public override void Restart()
    {
        if (Model == null)
        {
            // No model means a posed figure, which needs no more than its collider, and that just
            // in the photo booth.
            if (_isInPhotobooth)
                SetupPhotoboothCollider();
            return;
        }

        if (!_isAREnabled)
            _shadowBlob = Owner.AddPoolableBehaviour<ShadowBlobController>(persistent: false);
        AnimationController = Owner.AddPoolableBehaviour<CombatHeroAnimationController>(persistent: false);
        AnimationController.Init(NavigationModel, Owner.GetBelow<Animator>(includeInactive: true)!);
        AnimationController.SetMelee(Model.IsMelee);
        AnimationController.ToggleIntro(Model.AIMode == AIMode.AttackRotlings);
        if (_peekDirections.Count > 0)
            AnimationController.SetCoverDirection(_peekDirections[Chance.Range(0, _peekDirections.Count)]);
        Effects = Owner.AddPoolableBehaviour<CombatHeroEffectController>(persistent: false);
        Effects.Init(Model.Id, _groundPlane);
        // Null for a figure without one; its blows then land at once.
        _attackAnimationListener = Owner.GetBelow<AttackAnimationListener>(includeInactive: true);
        // Finds Head, which the floating health bar and the winter breath below need.
        TakeColliders();
        // A companion gets its bar from a separate call to InitHealthBar.
        if (!_companion)
            InitHealthBar(null);
        SetRetreat(false);
        // A heat of 0 at its own place keeps the hero from ducking or stepping aside before the
        // first search.
        _best = new HorizontalPosition(FirstSpot, 0, Transform.Position);
        // A way of 6 gives a speed of 5.
        _speedToStartPosition = FixedVec2.Distance(SpawnNodePosition, NavigationModel!.Position) / (FixedPoint)SecondsToStartPosition;
        Stop();
        if (HolidayEventController.IsHolidayEventOn() && Head != null && CombatAssetHolder.Instance.WinterBreathing is { } breath)
            _winterBreathing = PoolManager.PooledInstantiate(breath, Head.Transform, Activation.TemplateState);
    }

    public override void Recycle()
    {
        HeroAttack = null;
        RemovePhotoboothCollider();
        _isInPhotobooth = false;
        // Has to happen before _combat is cleared below, or the controller would go on calling a
        // hero in the pool.
        _combat?.FirstShotFired -= OnFirstShotFired;
        // Takes the handlers off the listener, so that a late animation event can't land a blow
        // for a recycled hero.
        ForgetLanding();
        if (_winterBreathing.Alive() is { } breath)
            PoolManager.RecycleInstance(breath);
        if (_floatingHealthBar.Alive() is { } bar)
            PoolManager.RecycleInstance(bar.Owner);
        foreach (var collider in _additionalColliders)
            collider.Detach(force: true);
        _additionalColliders.Clear();
        _currentAggroTargets.Clear();
        _shadowBlob?.Detach(force: false);
        AnimationController?.Detach(force: false);
        Effects?.Detach(force: false);
        (AnimationController, Effects, _shadowBlob, _winterBreathing, _healthBar, _floatingHealthBar) = (null, null, null, null, null, null);
        (Model, NearestActor, _combat) = (null, null, null);
        base.Recycle();
    }

    /// <summary>Dead ones are forgotten; the others are chosen anew.</summary>
    public void ClearDeadAggroTargets()
    {
        foreach (var rotling in _currentAggroTargets)
        {
            // The living keep their Target although the list forgets them, and come back into it
            // through TryAggroTarget.
            if (rotling.IsDead)
                rotling.Target = null;
        }

        _currentAggroTargets.Clear();
    }

    /// <summary>A full hand lets go of the farthest one for one that is nearer.</summary>
    public AggroResult TryAggroTarget(CombatRotlingView rotling)
    {
        // Those that prefer the player are never taken, even when there is room.
        if (rotling.Model!.TargetingModifiers.HasFlag(RotlingTargetingModifiers.PrioritizePlayer))
            return new AggroResult(false);
        if (_currentAggroTargets.Contains(rotling))
            return new AggroResult(true);
        CombatRotlingView? farthest = null;
        if (_currentAggroTargets.Count >= MaxAggroTargets)
        {
            // Starting with the newcomer's own distance means that one must be farther away than
            // it to be let go. For squared distances of 9 against 4, 16 and 25, the one at 25
            // goes.
            var most = SquaredDistance(rotling);
            foreach (var held in _currentAggroTargets)
            {
                // A living rotling in the middle of a struggle keeps its place.
                if ((held.IsStruggling && !held.IsDead) || SquaredDistance(held) <= most)
                    continue;
                (farthest, most) = (held, SquaredDistance(held));
            }

            // Also the outcome when MaxAggroTargets is 0, as nobody is held who could be let go.
            if (farthest == null)
                return new AggroResult(false);
            _currentAggroTargets.Remove(farthest);
            farthest.Target = null;
        }

        _currentAggroTargets.Add(rotling);
        rotling.Target = this;
        // Hands back the one let go, or null if there was room, so that the caller can tell.
        return new AggroResult(true, farthest);

        float SquaredDistance(CombatRotlingView other) => Vector3.DistanceSquared(other.TruePlace, TruePlace);
    }

    protected override void OnFrame()
    {
        // Holds for posed figures, which have no model, and for a hero that is back in the pool.
        if (Model == null || AnimationController == null || NavigationModel == null || _combat == null)
            return;
        // A cutscene comes before everything else, even before the flight of a beaten hero.
        if (IsInCutscene)
        {
            if (TakeCutscene())
                AnimationController.SetCutsceneAnimation(CurrentCutsceneAnimation, true);
            return;
        }

        // The model's word counts here; a beaten hero skips the base update and just runs.
        if (Model.IsDead)
        {
            RunAway();
            return;
        }

        base.OnFrame();
        if (!_combat.IsFirstShotFired)
        {
            // Until the first shot nobody walks or attacks, and hostile heroes wait at their
            // cover.
            if (Model.AIMode == AIMode.AttackHostileHeroes && !AnimationController.IsCoverDucking())
                AnimationController.SetInCover(true);
        }
        else if (Model.AIMode == AIMode.AttackRotlings)
        {
            HandleAIModeAttackRotlings();
        }
        else
        {
            HandleAIModeAttackHeroes();
        }
    }

    private void OnFirstShotFired()
    {
        // Ends the intro that Restart began for this mode; during a cutscene it is left alone.
        if (Model is { AIMode: AIMode.AttackRotlings } && !IsInCutscene)
            AnimationController?.ToggleIntro(false);
    }

    /// <summary>Shots pass through companions. Of raiders each part can be hit.</summary>
    private void TakeColliders()
    {
        Head = Owner.Find("Bind_Head");
        foreach (var collider in Owner.GetAllBelow<Collider>(includeInactive: true))
        {
            // Parts that exist already keep their collider type; added ones count as body.
            if (collider.Owner.Get<CombatCollider>() is not { } part)
            {
                part = collider.Owner.AddPoolableBehaviour<CombatCollider>(persistent: false);
                part.ColliderType = ColliderType.Body;
                _additionalColliders.Add(part);
            }

            part.ParentActor = this;
            // As a companion's colliders are off, FlinchAt has to work out near misses from the
            // ray itself.
            collider.Enabled = !_companion;
        }
    }
}
