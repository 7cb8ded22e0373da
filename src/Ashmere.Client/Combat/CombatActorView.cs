namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;
using ObjectPool;
using DamageAmountType = Ashmere.Combat.CombatController.DamageAmountType;

/// <summary>
/// Shows an actor of a fight: follows its way through the crowd, turns it to its target and lets it fall. It never changes
/// the fight itself; all it writes is how fast the actor wants to walk.
/// </summary>
public abstract partial class CombatActorView : PoolableBehaviour, ICombatActor
{
    private CombatActorView? _target;
    private Vector3 _startPosition, _goalPosition, _initialPosition;
    private Quaternion _initialRotation;
    private bool _navigationStarted;

    public abstract CombatActorModel? ActorModel { get; }

    /// <summary>Where the actor is in the crowd. Null while it only stands for its portrait.</summary>
    [NotCopied]
    public ActorNavigationModel? NavigationModel { get; set; }

    /// <summary>Metres a second.</summary>
    public float Speed { get; set; }

    public float NavigationRadius { get; set; } = 0.35f;

    /// <summary>Degrees a second.</summary>
    public float TurningSpeed { get; set; } = 90;

    /// <summary>What is left of the way to the last place in the crowd.</summary>
    public float DistanceToTarget { get; private set; }

    /// <summary>For those who go for the player.</summary>
    public Vector3 PlayerPosition { get; set; }

    /// <summary>Where the actor belongs.</summary>
    public FixedVec2 SpawnNodePosition { get; set; }

    /// <summary>Somebody holds it, or it holds somebody.</summary>
    public bool IsStruggling { get; set; }

    public bool IsDead { get; private protected set; }

    public CombatActorView? Target
    {
        get => _target;
        set
        {
            if (value == _target)
                return;
            OnTargetChanged(_target, value);
            _target = value;
        }
    }

    /// <summary>Where it counts as standing, though the picture may show it a step beside.</summary>
    public virtual Vector3 TruePlace => Transform.Position;

    /// <summary>The way between the last two places in the crowd.</summary>
    protected Vector3 MovementVector { get; private set; }

    public override void Resurrect(bool newInstance)
    {
        IsStruggling = false;
        _startPosition = _goalPosition = MovementVector = Vector3.Zero;
        _navigationStarted = false;
        _target = null;
        if (newInstance)
            (_initialPosition, _initialRotation) = (Transform.LocalPosition, Transform.LocalRotation);
        else
            (Transform.LocalPosition, Transform.LocalRotation) = (_initialPosition, _initialRotation);
        PrepareRagdoll(newInstance);
    }

    public override void Recycle()
    {
        IsDead = false;
        _target = null;
        StopCutscene();
        Owner.GetBelow<Animator>(includeInactive: true)?.Enabled = true;
        _ragdoll.Hold();
    }

    /// <summary>The crowd has walked on.</summary>
    public virtual void OnNavigationStep(float rvoFrequency)
    {
        _navigationStarted = true;
        _startPosition = Transform.Position;
        var place = NavigationModel!.Position;
        _goalPosition = GetShownPlace(new Vector3((float)place.X, _startPosition.Y, (float)place.Y));
    }

    /// <summary>An attacker has got hold of it.</summary>
    public virtual void Struggle(CombatActorView attacker)
    {
        Target = attacker;
        IsStruggling = true;
    }

    /// <param name="direction">Half turns from the actor's front to where the blow goes, positive to its right.</param>
    public virtual void Hurt(float direction, float damage, DamageAmountType damageType)
    {
    }

    public virtual void ExplosionBloodFX(float bloodFXScale, Vector3 damageDirection, Transform groundPlane)
    {
    }

    /// <summary>Stands for its picture, if it can.</summary>
    public virtual void PhotoboothInit(string id)
    {
    }

    /// <param name="place">Where the actor is in the crowd.</param>
    protected virtual Vector3 GetShownPlace(Vector3 place) => place;

    protected override void OnFrame()
    {
        if (_target is { IsDead: true })
            OnTargetDied();

        if (_navigationStarted)
        {
            MovementVector = _goalPosition - _startPosition;
            DistanceToTarget = MathF.Max(MovementVector.Length() - 0.1f, 0);
            float share = Math.Clamp(DistanceToTarget * 0.5f, 0, 1), delta = World.Clock.Delta;
            var place = Transform.Position;
            Transform.Position = new Vector3(
                Smooth.Approach(place.X, _goalPosition.X, share, delta), place.Y, Smooth.Approach(place.Z, _goalPosition.Z, share, delta));
        }

        var ahead = Transform.Forward;
        if (_target != null)
            ahead = (_target is CombatPlayerView ? PlayerPosition : _target.Transform.Position) - Transform.Position;
        ahead.Y = 0;
        if (ahead.LengthSquared() < 1e-8f)
            return;
        var facing = Angles.Look(Vector3.Normalize(ahead));
        LimitMovementByLookDirection(facing);
        RotateTowards(facing);
    }

    /// <summary>Nobody walks where he doesn't look.</summary>
    protected virtual void LimitMovementByLookDirection(Quaternion targetRotation)
    {
        if (NavigationModel is not { IsFullStop: false } navigation)
            return;
        var way = new Vector3((float)navigation.Target.X, Transform.Position.Y, (float)navigation.Target.Y) - TruePlace;
        var straight = way.LengthSquared() < 1e-8f ? 0 : Vector3.Dot(Vector3.Transform(Vector3.UnitZ, targetRotation), Vector3.Normalize(way));
        navigation.UpdateSpeeds(navigation.MaxSpeed * (FixedPoint)Math.Clamp(straight, 0, 1), updateMaxSpeed: false);
    }

    protected virtual void RotateTowards(Quaternion targetRotation) =>
        Transform.Rotation = Angles.Towards(Transform.Rotation, targetRotation, TurningSpeed * World.Clock.Delta);

    protected virtual void OnTargetDied() => Target = null;

    protected virtual void OnTargetChanged(CombatActorView? previousTarget, CombatActorView? nextTarget)
    {
    }

    protected FixedVec2 GetTargetNavigationPos() => _target switch
    {
        null => NavigationModel!.Position,
        CombatPlayerView => NavigationObstacle.Ground(PlayerPosition),
        _ => _target.NavigationModel!.Position,
    };
}
