namespace Ashmere.Combat;

using Korvane.Sdk.Math;

/// <summary>Where an actor of the fight stands on the ground, and where it wants to go.</summary>
public sealed class ActorNavigationModel(FixedVec2 position, FixedPoint speed, FixedVec2 target, FixedPoint radius)
{
    private bool _isFullStop;

    public event FullStopEventHandler? Stopped;
    public event FullStopEventHandler? UnStopped;

    public FixedVec2 Position { get; set; } = position;
    public FixedVec2 Target { get; set; } = target;
    public FixedPoint Radius { get; set; } = radius;

    /// <summary>How it moved in the last step, in units a second.</summary>
    public FixedVec2 Velocity { get; set; }

    public FixedPoint DesiredSpeed { get; private set; } = speed;
    public FixedPoint MaxSpeed { get; private set; } = speed;
    public ActorNavigationSpeedModifiers SpeedModifiers { get; set; } = ActorNavigationSpeedModifiers.Default;

    public FixedPoint CurrentSpeed => Velocity.Magnitude;
    public FixedVec2 Direction => NavigationModel.GetDirectionVector(Position, Target);

    /// <summary>One that stands is an obstacle: the others walk round it and it gives way to nobody.</summary>
    public bool IsFullStop
    {
        get => _isFullStop;
        set
        {
            if (_isFullStop == value)
                return;
            (value ? Stopped : UnStopped)?.Invoke(this);
            _isFullStop = value;
        }
    }

    public void UpdateSpeeds(FixedPoint newSpeed, bool updateMaxSpeed)
    {
        DesiredSpeed = newSpeed;
        if (updateMaxSpeed)
            MaxSpeed = newSpeed;
    }
}
