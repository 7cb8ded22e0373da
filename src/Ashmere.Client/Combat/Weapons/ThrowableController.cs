namespace Ashmere.Combat;

using Ashmere.Model.Combat;
using Korvane.Sdk.Math;

/// <summary>Something that flies, and explodes when the clock of the fight says so.</summary>
public sealed class ThrowableController : SceneComponent
{
    private const float MinYRotation = 2.5f, MostTurn = 30, SpinForceMultiplier = 3;

    /// <summary>What is left of a ball's speed once it rolls, and what it loses then in each step: the rest has gone into its spin.</summary>
    private const float RollingShare = 5 / 7f, RollingDrag = RollingShare * PhysicsService.AirDrag + (1 - RollingShare) * PhysicsService.SpinDrag;

    private const int AimTries = 10;

    /// <summary>What helps to aim at the target, and would only stand in the way of the blast.</summary>
    public const string TargetArrow = "Arrow";

    private Body _body = null!;
    private long _detonationTime, _throwTime;
    private IPausableTimeProvider _timeProvider = null!;
    private CombatModel _combat = null!;
    private float _startSpeed, _spin, _decayTime;
    private bool _thrown;
    private ThrowablePart[] _parts = [];

    public event ExplosionEventHandler? Explosion;
    public event ThrowableCancelEventHandler? Cancelled;

    /// <summary>Lies where it goes off, as wide as the blast is strong: under the finger, and until then.</summary>
    public SceneObject? Target { get; set; }

    public void Init(FixedPoint detonationTime, IPausableTimeProvider timeProvider, CombatModel combat)
    {
        (_detonationTime, _timeProvider, _combat) = (detonationTime.ToMilliseconds(), timeProvider, combat);
        _body = Get<Body>()!;
        _body.Kinematic = true;
    }

    /// <summary>The command for the throw must have been executed.</summary>
    /// <param name="velocity">That of something that weighs a kilogram; what is lighter flies farther.</param>
    /// <param name="spin">Bends the way: positive to the left.</param>
    /// <param name="decayTime">The seconds in which the spin dies away.</param>
    public void Throw(Vector3 velocity, float spin, float decayTime)
    {
        _throwTime = _combat.LastThrowTime;
        (_startSpeed, _spin, _decayTime) = (velocity.Length(), spin, MathF.Max(decayTime, 0.001f));
        var pin = Owner.GetBelow<ThrowablePinController>();
        var handle = Owner.GetBelow<ThrowableHandleController>();
        _parts = [.. new ThrowablePart?[] { pin, handle }.OfType<ThrowablePart>()];
        pin?.DetachPin();
        handle?.DetachHandle();
        _body.Kinematic = false;
        _body.AddImpulse(velocity);
        var turn = Transform.Forward * spin + Transform.Right * MathF.CopySign(MathF.Max(MathF.Abs(velocity.Y), MinYRotation), velocity.Y);
        _body.AngularVelocity = turn * MathF.Min(1, MostTurn / turn.Length());
        _thrown = true;
        Target?.Find(TargetArrow)?.Active = false;
    }

    /// <summary>Where it would go off if it were thrown now, with nothing in its way.</summary>
    /// <param name="ground">How high the ground lies.</param>
    public Vector3 FindTarget(Vector3 velocity, float spin, float decayTime, float ground)
    {
        var step = Clock.PhysicsStep;
        (var place, var speed, var startSpeed) = (Transform.Position, velocity / _body.Mass, velocity.Length());
        (var top, var drag) = (ground + Get<SphereCollider>()!.Radius, PhysicsService.AirDrag);
        for (var left = _detonationTime / 1000f; left > 0; left -= step)
        {
            speed = (speed + new Vector3(Bend(ref spin, startSpeed, decayTime) / _body.Mass, -PhysicsService.Gravity, 0) * step) * (1 - drag);
            place += speed * step;
            if (place.Y > top)
                continue;
            // From here on it rolls, and the ground takes its share.
            if (drag == PhysicsService.AirDrag)
                (speed, drag) = (speed * RollingShare, RollingDrag);
            (place.Y, speed.Y) = (top, 0);
        }

        return place;
    }

    /// <summary>The throw that is as steep as <paramref name="velocity"/> and goes off at <paramref name="target"/>, on the ground.</summary>
    public Vector3 AimAt(Vector3 target, Vector3 velocity, float spin, float decayTime)
    {
        // Each try corrects the last one by what it missed; spin grows with the speed and needs some more of them.
        for (var i = 0; i < AimTries; i++)
        {
            var missed = target - FindTarget(velocity, spin, decayTime, target.Y);
            velocity += missed with { Y = 0 } * (_body.Mass * 1000 / _detonationTime);
        }

        return velocity;
    }

    public void Cancel()
    {
        Cancelled?.Invoke(this);
        Owner.Destroy();
    }

    protected override void OnDestroy() => Target.Alive()?.Destroy();

    protected override void OnPhysicsStep()
    {
        if (_thrown)
            _body.AddForce(new Vector3(Bend(ref _spin, _startSpeed, _decayTime), 0, 0));
    }

    protected override void OnFrame()
    {
        if (!_thrown || _combat.Paused || _timeProvider.GetTime() < _throwTime + _detonationTime)
            return;
        Explosion?.Invoke(this);
        foreach (var part in _parts)
            part.Alive()?.Owner.Destroy();
        Owner.Destroy();
    }

    /// <summary>How hard the spin pushes to the right in this step, after which there is less of it.</summary>
    private static float Bend(ref float spin, float startSpeed, float decayTime)
    {
        var push = -SpinForceMultiplier * spin * startSpeed * Clock.PhysicsStep;
        spin *= MathF.Max(1 - Clock.PhysicsStep / decayTime, 0);
        return push;
    }
}
