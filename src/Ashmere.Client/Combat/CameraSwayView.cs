namespace Ashmere.Combat;

/// <summary>Lets the eye of a fight breathe: it drifts from one pose to the next, and holds still after a shot.</summary>
public sealed class CameraSwayView : SceneComponent
{
    private const float RotationStep = 0.1f;

    private Vector3 _originalPos, _originalRot, _position, _positionVelocity, _targetPosition;
    private Quaternion _rotation, _targetRotation;
    private float _time, _positionOffset, _rotationOffset, _holdBreathTime, _breathSeconds, _breathStartTime;
    private bool _breatheOut;
    private CombatCamera? _camera;

    [NotCopied]
    public bool HoldBreath { get; set; }

    /// <summary>In the game's time.</summary>
    [NotCopied]
    public float HoldBreathStartTime { get; set; }

    private float Now => (float)World.Clock.Time;

    public void SwayStart()
    {
        (_position, _rotation) = (Transform.Position, Transform.Rotation);
        (_originalPos, _originalRot) = (_position, Angles.FromRotation(_rotation));
        (_positionVelocity, _breatheOut, HoldBreath) = (default, false, false);
        var ged = Ged.Instance;
        _time = ged.GetConfig<float>("Combat.Breathing.Time");
        _positionOffset = ged.GetConfig<float>("Combat.Breathing.PositionOffset");
        _rotationOffset = ged.GetConfig<float>("Combat.Breathing.RotationOffset");
        _holdBreathTime = ged.GetConfig<float>("Combat.Breathing.HoldTime");
        _camera = Get<CombatCamera>();
        AssignNewBreathingTargets();
    }

    /// <summary>Out and in by turns: up and down more than aside.</summary>
    public void AssignNewBreathingTargets()
    {
        float way = _breatheOut ? -1 : 1, aside = _positionOffset / 2, twist = _rotationOffset / 2;
        _breathSeconds = Chance.Range(0.75f * _time, _time);
        _targetPosition = _originalPos + new Vector3(
            Chance.Range(-aside, aside), way * Chance.Range(0.25f * _positionOffset, _positionOffset), Chance.Range(-aside, aside));
        _targetRotation = Angles.ToRotation(_originalRot + new Vector3(
            way * Chance.Range(0.25f * _rotationOffset, _rotationOffset), Chance.Range(-twist, twist), Chance.Range(-twist, twist)));
        _breathStartTime = Now;
        _breatheOut = !_breatheOut;
    }

    public void UpdateBreathing()
    {
        if (HoldBreath && Now > HoldBreathStartTime + _holdBreathTime)
            HoldBreath = false;
        if (Now > _breathStartTime + _breathSeconds)
        {
            AssignNewBreathingTargets();
            return;
        }

        if (HoldBreath)
            return;
        var delta = World.Clock.Delta;
        _position = Smooth.Damp(_position, _targetPosition, ref _positionVelocity, _breathSeconds, delta);
        _rotation = Quaternion.Slerp(_rotation, _targetRotation, Math.Clamp(delta * RotationStep, 0, 1));
        if (_camera != null)
            (_camera.NewPosition, _camera.NewRotation) = (_position, _rotation);
    }
}
