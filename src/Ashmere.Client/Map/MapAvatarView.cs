using System.Numerics;
using Korvane.Engine;
using Korvane.Sdk.Audio;

namespace Ashmere.Map;

/// <summary>Turns the avatar to where it goes, and lets its steps keep up with its way.</summary>
public sealed class MapAvatarView : SceneComponent
{
    private const float _defaultTurnSpeed = 10;
    private const float SmallestMove = 0.001f;

    private Animator _animator = null!;
    private Vector3 _targetPrevPosition;
    private double _lastUpdateTime;
    private float _animationSpeedTarget;
    private float _animationSpeedCurrent;
    private float _currentTurn;
    private float _startTurn;
    private float _angleDifferenceTarget;
    private float _currentAngleDifference;

    /// <summary>Whose movement counts; without one the avatar's own.</summary>
    public Transform? Target { get; set; }

    /// <summary>Above the fastest speed that is given, and below the slowest, the last one holds.</summary>
    public static float CalculateAnimationSpeed(float targetAvatarSpeed)
    {
        var steps = MapAvatarAssetHolder.Instance.AnimationSpeedConversion;
        for (var i = 0; i < steps.Length - 1; i++)
        {
            var (from, to) = (steps[i], steps[i + 1]);
            if (targetAvatarSpeed >= from.AvatarSpeed && targetAvatarSpeed < to.AvatarSpeed)
                return float.Lerp(from.AnimationSpeed, to.AnimationSpeed, (targetAvatarSpeed - from.AvatarSpeed) / (to.AvatarSpeed - from.AvatarSpeed));
        }

        return steps[^1].AnimationSpeed;
    }

    protected override void OnEnable()
    {
        _animator = Get<Animator>()!;
        _animator.SetBool("map", true);
        _targetPrevPosition = (Target ?? Transform).Position;
        _lastUpdateTime = World.Clock.Time;
    }

    protected override void OnFrame()
    {
        var position = (Target ?? Transform).Position;
        var move = position - _targetPrevPosition;
        if (move.Length() > SmallestMove)
            Follow(position, move);
        else
            _animationSpeedTarget = 0;

        var delta = World.Clock.Delta;
        _currentAngleDifference = float.Lerp(_currentAngleDifference, _angleDifferenceTarget, float.Min(_defaultTurnSpeed * delta, 1));
        _currentTurn = (_startTurn + _currentAngleDifference + 360) % 360;
        Transform.Rotation = Angles.ToRotation(0, _currentTurn);

        var change = MapAvatarAssetHolder.Instance.AnimationSpeedAcceleration * delta;
        _animationSpeedCurrent += float.Clamp(_animationSpeedTarget - _animationSpeedCurrent, -change, change);
        _animator.SetFloat("MoveSpeed", _animationSpeedCurrent);
    }

    /// <summary>A foot touches the ground: its animation says so, also while it marks time.</summary>
    private void OnStep()
    {
        if (_animationSpeedCurrent > 0.05f)
            AudioEventManager.Instance.PlayEvent("Map/Step");
    }

    private void Follow(Vector3 position, Vector3 move)
    {
        var seconds = (float)(World.Clock.Time - _lastUpdateTime);
        _startTurn = _currentTurn;
        _angleDifferenceTarget = Angles.Difference(_startTurn, float.RadiansToDegrees(float.Atan2(move.X, move.Z)));
        _currentAngleDifference = 0;
        if (seconds > 0)
            _animationSpeedTarget = CalculateAnimationSpeed(move.Length() / seconds);

        _targetPrevPosition = position;
        _lastUpdateTime = World.Clock.Time;
    }
}
