using System.Numerics;
using Korvane.Engine;

/// <summary>Turns its object towards a rotation, once <see cref="Animate"/> was called.</summary>
public sealed class TargetedRotationAnimation : SceneComponent
{
    private Quaternion _startRotation;
    private double _startTime = double.NegativeInfinity;

    public Quaternion Target { get; set; } = Quaternion.Identity;

    /// <summary>How many seconds the turn takes.</summary>
    public float Delay { get; set; }

    public bool IsFinished => World.Clock.Time >= _startTime + Delay;

    public void Animate() => (_startRotation, _startTime) = (Transform.Rotation, World.Clock.Time);

    protected override void OnFrame()
    {
        if (!IsFinished)
            Transform.Rotation = Quaternion.Slerp(_startRotation, Target, (float)(World.Clock.Time - _startTime) / Delay);
    }
}
