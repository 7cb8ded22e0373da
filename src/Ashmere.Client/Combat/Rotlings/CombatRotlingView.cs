/*
 * Drives one rotling in a fight, from the pool and back to it. Init hands over the model and the
 * services, Restart then adds the helpers for animation, sound and shadow and starts the routines,
 * and Recycle takes all that away and clears Model, so the next life needs Init again. Each frame
 * OnFrame weighs the distance to the target against the attack range and attacks, walks on or lets
 * go; blows leave through RotlingAttack. A struggle has two flags: the view's own IsStruggling is
 * what it means to do, the animation controller's is what its arms do, and the two can differ for
 * a while.
 */
namespace Ashmere.Combat;

using Ashmere.Audio;
using Ashmere.Model.Combat;
using Korvane.Sdk.Math;
using ObjectPool;

/// <summary>
/// A rotling in a fight. The fight's model decides how angry it is and what its blows do, the combat controller whom it
/// goes for; here it shambles, stumbles, reaches out and strikes.
/// </summary>
public sealed partial class CombatRotlingView : CombatActorView
{
    /// <summary>
    /// The first is measured from the target and the second from the player, both over the ground.
    /// The third counts along one axis only: with a spawn node at 3, a target at 3.4 can be held,
    /// one at 3.5 can't.
    /// </summary>
    private const float ReachDistance = 2, NoFallDistance = 3, StruggleDistanceFromSpawnPosition = 0.5f;

    /// <summary>
    /// Those that TakeColliders had to add. Recycle detaches just these, so colliders that came
    /// with the figure keep their own type.
    /// </summary>
    private readonly List<CombatCollider> _additionalColliders = [];
    private IPausableTimeProvider? _timeProvider;
    private AttackAnimationListener? _attackAnimationListener;
    private RotlingAudioProfile? _audioProfile;
    private CombatRotlingAnimationSfx? _animationSfx;
    private AnimationSound? _animationSound;
    private ShadowBlobController? _shadowBlobController;
    private CombatCamera? _combatCamera;
    private SceneObject? _hips;
    private bool _arEnabled, _crawlSpeedUpdated;

    /// <summary>A blow has landed.</summary>
    public event RotlingAttackEventHandler? RotlingAttack;

    /// <summary>Null while it only stands for its portrait.</summary>
    [NotCopied]
    public RotlingModel? Model { get; private set; }

    public override CombatActorModel? ActorModel => Model;

    /// <summary>
    /// Null until Init has looked it up by the model's type, so AddSpeed must not pass its first
    /// test before that.
    /// </summary>
    public Rotling RotlingDefinition { get; private set; } = null!;

    /// <summary>
    /// Lives from Restart to Recycle, and stays null for a portrait; SetStruggle and the attack
    /// rely on its being there.
    /// </summary>
    public CombatRotlingAnimationController? AnimationController { get; private set; }

    /// <summary>
    /// The first collider of type Head or Helmet that TakeColliders meets. Signs of talents hang
    /// over it, so without one they have no anchor.
    /// </summary>
    public SceneObject? Head { get; private set; }

    /// <summary>The share by which rotlings differ in size.</summary>
    public float ScaleVariation { get; set; } = 0.05f;

    /// <summary>
    /// Must come before Restart, which does nothing while Model is null and otherwise needs the
    /// audio profile given here.
    /// </summary>
    public void Init(
        Vector3 playerPosition, RotlingModel model, RotlingAudioProfile audioProfile, IPausableTimeProvider timeProvider, CombatCamera camera, bool arEnabled)
    {
        PlayerPosition = playerPosition;
        Model = model;
        _audioProfile = audioProfile;
        _timeProvider = timeProvider;
        _combatCamera = camera;
        _arEnabled = arEnabled;
        RotlingDefinition = DamageHelpers.GetRotling(model.RotlingType, Ged.Instance);
    }

    public bool IsCrawling() => AnimationController is { IsCrawling: true };

    /// <summary>Shots and blows around it make an angry rotling faster.</summary>
    public void AddSpeed(FixedPoint rotlingMoveSpeedMultiplier)
    {
        if (Model is not { AggroLevel: AggroLevel.Attack } || NavigationModel is not { } navigation)
            return;
        (var least, var most) = IsCrawling() || AnimationController is { IsReared: true }
            ? (RotlingDefinition.CrawlSpeedBaseMin, RotlingDefinition.CrawlSpeedMax)
            : (RotlingDefinition.MoveSpeedBaseMin, RotlingDefinition.MoveSpeedMax);
        // The sum is held between the limits for its present gait: at 2.0 with a step of 0.3 and a
        // limit of 2.2 it becomes 2.2. The maximum is raised too, as OnFrame goes back to MaxSpeed
        // after a stop.
        navigation.UpdateSpeeds(FixedPoint.Clamp(navigation.MaxSpeed + RotlingDefinition.MoveSpeedIncreasePerShot, least, most), updateMaxSpeed: true);
    }

    public void OnActorLostCombat() => _animationSfx?.MakeQuiet(stopCurrentEvent: false);

    public void OnActorFledCombat() => _animationSfx?.MakeQuiet(stopCurrentEvent: false);

    public void SetStruggle(bool struggle, bool isCritical)
    {
        // A critical struggle has an animation of its own, so there the first argument reaches
        // only this flag and not the arms.
        IsStruggling = struggle;
        if (isCritical)
            AnimationController!.CriticalStruggle();
        else
            AnimationController!.Struggle(struggle);
    }

    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        _crawlSpeedUpdated = false;
        (BitePlace, _lift) = (null, 0);
        // Puts every body part back on the rotlings' layer, inactive ones included, whatever layer
        // the last life left them on.
        var layer = Layers.Number("Rotling");
        foreach (var body in Owner.GetAllBelow<Body>(includeInactive: true))
            body.Owner.Layer = layer;
        ResurrectBody();
    }

    public override void Restart()
    {
        // A portrait has no model, and gets no helpers, colliders or routines.
        if (Model == null)
            return;
        var animator = Owner.GetBelow<Animator>(includeInactive: true)!;
        _animationSound = animator.Owner.AddPoolableBehaviour<AnimationSound>(persistent: false);
        _animationSound.Init(_audioProfile!);
        AnimationController = Owner.AddPoolableBehaviour<CombatRotlingAnimationController>(persistent: false);
        AnimationController.Init(NavigationModel, animator);
        _animationSfx = Owner.AddPoolableBehaviour<CombatRotlingAnimationSfx>(persistent: false);
        _animationSfx.Init(_audioProfile, NavigationModel);
        _attackAnimationListener = Owner.GetBelow<AttackAnimationListener>(includeInactive: true);
        TakeColliders();
        if (!_arEnabled)
            _shadowBlobController = Owner.AddPoolableBehaviour<ShadowBlobController>(persistent: false);
        // Multiplies the scale that is there: a variation of 0.05 gives a factor from 0.95 to
        // 1.05.
        Transform.LocalScale *= 1 + Chance.Range(-ScaleVariation, ScaleVariation);
        if (Model.RotlingType == RotlingType.Rotten)
            AnimationController.SetRotten();
        RestartBody();
        // Only negative odds rule this out; odds of zero still pass as true if the feature is on.
        var falls = Model.CrawlingOdds >= 0 && GameFeatureManager.Instance.IsEnabled(GameFeature.CrawlingRotlings, true);
        StartRoutine(HabitsRoutine(falls, Ged.Instance.GetConfig<float>("Combat.Rotling.HushlingDodgeOddsPerSecond")));
        StartRoutine(SidestepRoutine(Ged.Instance.GetConfig<float>("Combat.Rotling.SidestepOddsPerSecond")));
    }

    public override void Recycle()
    {
        // Drops the listeners of the last fight. Until somebody subscribes again,
        // HasAttackRatePassed stays false and no blow begins.
        RotlingAttack = null;
        Enabled = true;
        RecycleBody();
        foreach (var collider in _additionalColliders)
            collider.Detach(force: true);
        _additionalColliders.Clear();
        // A swing may still be waiting for its moment, and must not land in the next life.
        _attackAnimationListener?.AttackConnected -= AttackConnected;
        _animationSound?.Detach(force: false);
        AnimationController?.Detach(force: false);
        _animationSfx?.Detach(force: false);
        _shadowBlobController?.Detach(force: false);
        (_animationSound, AnimationController, _animationSfx, _shadowBlobController, _hips, Model) = (null, null, null, null, null, null);
        // Whoever waits in the pool must not keep a whole fight.
        (_timeProvider, _combatCamera) = (null, null);
        base.Recycle();
        // RotlingGore.DetachBodyPart shrinks a lost bone to nothing, so the head gets its size
        // back. Head itself is kept until TakeColliders looks for it anew.
        Head?.Transform.LocalScale = Vector3.One;
    }

    protected override void OnFrame()
    {
        if (Model is not { IsAlive: true } || AnimationController == null || NavigationModel == null)
            return;
        // A cutscene takes the whole frame: no steps of the base class, no attack, no letting go.
        // The animation is set only when TakeCutscene says so.
        if (IsInCutscene)
        {
            if (TakeCutscene())
                AnimationController.SetCutsceneAnimation(CurrentCutsceneAnimation, true);
            return;
        }

        GoBesideFriend();
        base.OnFrame();
        // What is left to walk before it can strike: at a distance of 2 with a range of 1.5 this
        // is 0.5, and zero or less means within reach.
        var distanceToReach = FixedVec2.Distance(NavigationModel.Position, GetTargetNavigationPos()) - Model.AttackRange;
        ShowIntent(Target != null && Model.AggroLevel == AggroLevel.Attack ? (float)distanceToReach : float.MaxValue);
        RearUp();
        if (Target != null && Model.AggroLevel == AggroLevel.Attack && distanceToReach <= 0)
        {
            Attack();
        }
        else if (!AnimationController.IsStruggling)
        {
            // Attack set the speed to zero but left MaxSpeed alone, so the old pace can be taken
            // from there.
            if (NavigationModel.IsFullStop)
            {
                NavigationModel.IsFullStop = false;
                NavigationModel.UpdateSpeeds(NavigationModel.MaxSpeed, updateMaxSpeed: false);
            }
        }
        else
        {
            // Out of reach with its arms still in a struggle. This frame only lets go; the full
            // stop is lifted in a later one, once the arms are free.
            if (IsStruggling)
                Target = null;
            // The arms, too, or it would stand there for ever.
            SetStruggle(false, isCritical: false);
        }

        if (Target == null)
            return;
        // The player's place comes from PlayerPosition, not from the transform of his view.
        var target = Target is CombatPlayerView ? PlayerPosition : Target.Transform.Position;
        AnimationController.SetReach(Distance(target) < ReachDistance);
        AnimationController.SetNoFalling(Distance(PlayerPosition) < NoFallDistance);
    }

    protected override void OnTargetDied()
    {
        // If the dead hero was fighting this very rotling, the struggle plays to its critical end;
        // otherwise it just lets go. Target is read here before the base class deals with the
        // death.
        if (IsStruggling && Target is CombatHeroView hero && hero.Target == this)
            AnimationController!.CriticalStruggle();
        else
            SetStruggle(false, isCritical: false);
        base.OnTargetDied();
    }

    protected override void RotateTowards(Quaternion targetRotation)
    {
        // It has let go in its mind, but its arms haven't.
        if ((AnimationController!.IsStruggling && !IsStruggling) || AnimationController.IsFalling)
            return;
        // The animation learns the signed turn in degrees before the base class makes it.
        AnimationController.SetTurning(Angles.Difference(Yaw(Transform.Rotation), Yaw(targetRotation)));
        base.RotateTowards(targetRotation);
    }

    protected override void LimitMovementByLookDirection(Quaternion targetRotation)
    {
        if (NavigationModel == null || AnimationController == null)
            return;
        // The navigation's plane is flat, so its Y is the world's Z.
        var way = new Vector3((float)NavigationModel.Target.X, Transform.Position.Y, (float)NavigationModel.Target.Y) - TruePlace;
        // The conjugate undoes the rotling's own rotation, which leaves X as sideways and Z as
        // ahead. Facing +X with the goal at +X, it gets (0, 0, 1): straight on.
        var local = Vector3.Transform(way, Quaternion.Conjugate(Transform.Rotation));
        AnimationController.SetMovementDirection(local.X, local.Z);
        base.LimitMovementByLookDirection(targetRotation);
    }

    private static float Yaw(Quaternion rotation)
    {
        // Turns the forward axis and takes its angle on the ground, so tilt hardly matters: +Z
        // gives 0, +X gives 90 and -X gives -90 degrees.
        var ahead = Vector3.Transform(Vector3.UnitZ, rotation);
        return MathF.Atan2(ahead.X, ahead.Z) * 180 / MathF.PI;
    }

    /// <summary>
    /// Over the ground only; a difference in height doesn't count.
    /// </summary>
    private float Distance(Vector3 place) => Vector2.Distance(new(place.X, place.Z), new(Transform.Position.X, Transform.Position.Z));

    private void TakeColliders()
    {
        Head = null;
        foreach (var collider in Owner.GetAllBelow<Collider>(includeInactive: true))
        {
            // A hat is neither switched on here nor tied to the rotling as its actor.
            if (collider.Owner.Tag == "Hat")
                continue;
            collider.Enabled = true;
            if (collider.Owner.Name == "Bind_Hips")
                _hips ??= collider.Owner;
            if (collider.Owner.Get<CombatCollider>() is not { } combatCollider)
            {
                combatCollider = collider.Owner.AddPoolableBehaviour<CombatCollider>(persistent: false);
                combatCollider.ColliderType = ColliderType.Body;
                _additionalColliders.Add(combatCollider);
            }
            else if (combatCollider.ColliderType is ColliderType.Head or ColliderType.Helmet)
            {
                Head ??= collider.Owner;
            }

            combatCollider.ParentActor = this;
        }
    }

    /// <summary>
    /// Runs in each frame within reach, so the timing of blows rests on HasAttackRatePassed. The
    /// player is struck by a swing, heroes and rescuees are held and hurt from within the struggle.
    /// </summary>
    private void Attack()
    {
        if (Target is CombatPlayerView)
        {
            // Nobody bites unseen, or with his back turned.
            if (HasAttackRatePassed() && (BitePlace != null || _arEnabled) && FacesPlayer())
            {
                AnimationController!.Attack();
                // With its arms already in a struggle the blow lands at once; otherwise it waits
                // until the swing connects.
                if (AnimationController.IsStruggling)
                    AttackConnected();
                else
                    _attackAnimationListener!.AttackConnected += AttackConnected;
            }
        }
        else if (CanStruggleTarget())
        {
            // Several rotlings may hold the same victim, but only the first starts the struggle
            // for it.
            if (!Target!.IsStruggling)
                Target.Struggle(this);
            SetStruggle(true, isCritical: false);
            if (Target is CombatHeroView { Model.IsAnimal: true })
                AnimationController!.CriticalStruggle();
            if (HasAttackRatePassed())
                AttackConnected();
        }

        if (NavigationModel!.IsFullStop)
            return;
        // Only the current speed goes to zero. OnFrame needs MaxSpeed untouched to walk on, and
        // the flag keeps this from being repeated each frame.
        NavigationModel.UpdateSpeeds(0, updateMaxSpeed: false);
        NavigationModel.IsFullStop = true;
    }

    /// <summary>
    /// AttackRate is in seconds and the clock in milliseconds: a rate of 1.5 needs more than 1500
    /// since the last attack. A swing that is still awaited also holds back the next.
    /// </summary>
    private bool HasAttackRatePassed() =>
        _timeProvider!.GetTime() - Model!.PreviousAttackTime > (long)(Model.AttackRate * 1000) && RotlingAttack != null && _attackAnimationListener is not { IsAwaited: true };

    private void AttackConnected()
    {
        // The target may have gone between swing and landing; then nobody is told, but the
        // subscription below still ends, so that one swing gives at most one blow.
        if (Target != null)
            RotlingAttack?.Invoke(this, Target);
        _attackAnimationListener?.AttackConnected -= AttackConnected;
    }

    /// <summary>Nobody who has gone ahead of his place can be held.</summary>
    private bool CanStruggleTarget() => Target is CombatHeroView or CombatRescueeView
        && (float)(Target.NavigationModel!.Position.Y - Target.SpawnNodePosition.Y) < StruggleDistanceFromSpawnPosition;
}
