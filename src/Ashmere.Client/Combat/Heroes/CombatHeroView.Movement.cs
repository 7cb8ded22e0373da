/*
 * Decides where a hero walks and when it ducks, and passes the result to NavigationModel and
 * AnimationController. OnFrame calls one of two handlers. Against rotlings, _movementState
 * switches between staying, advancing and retreating; against heroes, gunners are held at their
 * spawn node while melee heroes walk up to the target. Both handlers end with an attack unless the
 * hero is struggling, stunned or unavailable. Walking goes through Go and standing through Stop,
 * which set IsFullStop in opposite ways.
 */
namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

// Where heroes go, and when they take cover.
public sealed partial class CombatHeroView
{
    private const float HeatToDuck = 5, WorthAStep = 0.3f, AttackPointRadius = 0.3f, ArmsLength = 1.5f;

    private CompanionMovementState _movementState;

    public bool IsDucking() => AnimationController!.IsDucking();

    public void ToggleDuck()
    {
        // In a struggle the toggle can only raise the hero, since Duck would be refused.
        if (IsStruggling || IsDucking())
            RaiseUp();
        else
            Duck();
    }

    public void Duck()
    {
        if (!IsStruggling)
            AnimationController!.SetDuck(true);
    }

    public void RaiseUp() => AnimationController!.SetDuck(false);

    public void SetRetreat(bool retreating)
    {
        _movementState = retreating ? CompanionMovementState.Retreating : CompanionMovementState.Stay;
        AnimationController!.SetRetreating(retreating);
    }

    public void ToggleIntro(bool isIntro) => AnimationController!.ToggleIntro(isIntro);

    private void HandleAIModeAttackRotlings()
    {
        // Comes first, because both the cover state and the movement read _best.
        UpdateBestHorizontalWorldPos();
        UpdateCoverState();
        if (!_movingPrevented)
            UpdateMovement();
        if (!IsStruggling)
            AttackRotlings();
    }

    private void UpdateMovement()
    {
        switch (_movementState)
        {
            case CompanionMovementState.Advancing:
                StandUp();
                if (IsTargetCloseEnough() || !CanAdvance())
                {
                    _movementState = CompanionMovementState.Stay;
                    DoNotAdvance();
                }
                else
                {
                    Move(GetMovementTarget(GetTargetNavigationPos()));
                }

                break;
            case CompanionMovementState.Retreating:
                StandUp();
                if (IsNearestRotlingFarEnough() || !CanRetreat())
                {
                    SetRetreat(false);
                    DoNotAdvance();
                }
                else
                {
                    Move(GetMovementTarget(SpawnNodePosition));
                }

                break;
            default:
                // A blow under way is allowed to land before the hero falls back.
                if (IsNearestActorTooCloseAndAttacking() && CanRetreat() && !IsWaitingForAttackConnect)
                {
                    // Without a target AttackRotlings, later in the same frame, finds nobody to
                    // strike, so the retreat isn't mixed with a new blow.
                    Target = null;
                    SetRetreat(true);
                    RaiseUp();
                }
                else if (Target != null && DistanceTo(Target) > (float)Model!.MaxAttackRange && CanAdvance())
                {
                    StandUp();
                    _movementState = CompanionMovementState.Advancing;
                }
                else
                {
                    // Melee heroes don't duck from heat, and nobody does once the end of the fight
                    // is forced.
                    if (!_combat!.IsForcedEndActive() && !Model!.IsMelee && !IsDucking() && _best.HeatValue > HeatToDuck)
                        Duck();
                    DoNotAdvance();
                }

                break;
        }

        void StandUp()
        {
            if (IsDucking())
                RaiseUp();
        }
    }

    private float DistanceTo(CombatActorView other) => Vector3.Distance(TruePlace, other.TruePlace);

    /// <summary>
    /// The buffers keep the hero from wavering at the limit. With ranges of 4 to 24 and buffers of
    /// 10 and 4, it sets out beyond 24 and halts under 14; it falls back under 4 and halts beyond
    /// 20.
    /// </summary>
    private bool IsTargetCloseEnough() => Target == null || DistanceTo(Target) < (float)Model!.MaxAttackRange - _advanceMovementBuffer;

    private bool IsNearestRotlingFarEnough() => NearestActor == null || DistanceTo(NearestActor) > (float)Model!.MaxAttackRange - _retreatMovementBuffer;

    /// <summary>
    /// A rotling counts just when its aggro level is Attack; an actor with another kind of model
    /// counts by distance alone.
    /// </summary>
    private bool IsNearestActorTooCloseAndAttacking() =>
        Model!.AIMode == AIMode.AttackRotlings && NearestActor != null
        && NearestActor.ActorModel is not RotlingModel { AggroLevel: not AggroLevel.Attack }
        && DistanceTo(NearestActor) < (float)Model.MinAttackRange;

    private bool CanAdvance() => Model!.AIMode == AIMode.AttackRotlings
        ? !IsStruggling && !IsNearestActorTooCloseAndAttacking()
        : Model.IsMelee && !Model.IsInCover(Now) && !Model.IsStunned(Now) && !IsInMeleeAttackPosition();

    /// <summary>
    /// A FixedVec2 holds the world's X and Z, so its Y is compared with the depth here. At or
    /// behind the spawn node there is no way back.
    /// </summary>
    private bool CanRetreat() => !IsStruggling && (FixedPoint)Transform.Position.Z - SpawnNodePosition.Y > 0;

    private void DoNotAdvance()
    {
        // Steps of 0.3 or less to the calmest place aren't taken, which spares the hero constant
        // shuffling.
        var isWorthIt = !_isAREnabled && MathF.Abs(Transform.Position.X - _best.WorldPos.X) > WorthAStep;
        if (isWorthIt && !IsDucking() && !IsStruggling && !IsWaitingForAttackConnect)
            Move(NavigationObstacle.Ground(_best.WorldPos));
        else
            Stop();
    }

    private void Stop()
    {
        NavigationModel!.UpdateSpeeds(0, updateMaxSpeed: false);
        NavigationModel.IsFullStop = true;
    }

    private void Move(FixedVec2 target)
    {
        var way = new Vector3((float)target.X, Transform.Position.Y, (float)target.Y) - Transform.Position;
        // The conjugate undoes the hero's rotation, so the animation gets the way as the hero sees
        // it: one that faces +X and walks to +X gets (0, 1), straight ahead.
        var local = Vector3.Transform(way, Quaternion.Conjugate(Transform.Rotation));
        Go(target, new Vector2(local.X, local.Z), NavigationModel!.MaxSpeed);
    }

    private void Go(FixedVec2 target, Vector2 direction, FixedPoint speed)
    {
        AnimationController!.SetMovementDirection(direction.X, direction.Y);
        NavigationModel!.IsFullStop = false;
        NavigationModel.UpdateSpeeds(speed, updateMaxSpeed: false);
        NavigationModel.Target = target;
    }

    private void HandleAIModeAttackHeroes()
    {
        if (!Model!.IsAvailable(Now))
        {
            Target = null;
            RaiseUp();
            // Restart chose this speed so that the way from the starting place takes 1.2 seconds.
            Go(SpawnNodePosition, Vector2.UnitY, _speedToStartPosition);
            return;
        }

        if (!Model.IsMelee)
        {
            // Set in each frame, so a gunner in this mode can't drift from its node.
            NavigationModel!.Position = SpawnNodePosition;
            Stop();
        }

        // Stun and cover are brought up to date before the early return, so a stunned hero can
        // still change its cover.
        UpdateStunned();
        UpdateCoverState();
        if (_isStunned)
            return;
        if (Model.IsMelee)
            MeleeAttackHeroes();
        else
            RangeAttackHeroes();
    }

    private void UpdateStunned()
    {
        // Acts on a change alone; otherwise the full stop would be overwritten in each frame.
        if (Model!.IsStunned(Now) == _isStunned)
            return;
        _isStunned = !_isStunned;
        AnimationController!.SetStunned(_isStunned);
        NavigationModel!.IsFullStop = _isStunned;
    }

    private void UpdateCoverState()
    {
        var animation = AnimationController!;
        // The forced end wins over the model: the hero leaves its cover, and the return keeps it
        // from being sent back.
        if (_combat!.IsForcedEndActive())
        {
            if (animation.IsCoverDucking())
                RaiseUp();
            if (animation.IsCovering())
                animation.SetInCover(false);
            return;
        }

        var isInCover = Model!.IsInCover(Now);
        // The animation is the memory of the last state, so nothing happens until the model
        // disagrees with it.
        if (isInCover == animation.IsCoverDucking())
            return;
        // Fear of rotlings makes heroes duck, too. That isn't the model's concern.
        if (!isInCover && Model.AIMode == AIMode.AttackRotlings && _best.HeatValue > HeatToDuck)
            return;
        if (isInCover)
        {
            _healthBar?.SetInCover(true);
            Duck();
            if (Model.Cover != null)
                animation.SetInCover(true);
            return;
        }

        RaiseUp();
        if (Model.Cover != null)
        {
            // A gunner rises but stays at its cover and leans out in a random direction. Who has
            // no gun leaves it, by the direction nearest to straight ahead: of -40, 15 and 60 that
            // is 15.
            animation.SetInCover(!Model.IsMelee);
            if (Model.IsMelee)
                animation.SetCoverDirection(_peekDirections.Count == 0 ? 0 : _peekDirections.MinBy(MathF.Abs));
            else if (_peekDirections.Count > 0)
                animation.SetCoverDirection(_peekDirections[Chance.Range(0, _peekDirections.Count)]);
        }

        _healthBar?.SetInCover(false);
    }

    /// <summary>Where somebody without a gun strikes from.</summary>
    private Vector3 GetTargetAttackPointPosition() => Target switch
    {
        CombatHeroView { Model.IsMelee: true } hero => hero.Transform.Position - Vector3.Normalize(hero.Transform.Position - Transform.Position) * ArmsLength,
        CombatHeroView { AttackPoint: { } point } => point.Transform.Position,
        CombatHeroView hero => hero.Transform.Position + hero.Transform.Forward,
        CombatPlayerView => PlayerPosition + Vector3.UnitZ,
        _ => Transform.Position,
    };

    /// <summary>
    /// Height is ignored. Without a target the wanted place is the hero's own, so this is true and
    /// CanAdvance doesn't send a melee hero anywhere.
    /// </summary>
    private bool IsInMeleeAttackPosition() => Vector3.Distance(GetTargetAttackPointPosition() with { Y = 0 }, Transform.Position with { Y = 0 }) < AttackPointRadius;
}
