namespace Ashmere.Combat;

using Ashmere.Model.Combat;

/// <summary>Holds a grenade under the finger, and throws it to where the finger lifts; how it went there bends the flight.</summary>
public sealed class ThrowableAimController
{
    private const float MaxSpin = 30, SpinThreshold = 10, SpinDecayTime = 0.5f, MinThrowForce = 5, MaxThrowDirectionalVelocity = 8.5f;

    /// <summary>How much of the finger's speed the throw takes over, and how quickly the estimate follows it.</summary>
    private const float SpeedShare = 0.28f, SpeedFollow = 0.75f;

    /// <summary>Between these a throw passes over the first row and comes down before it goes off.</summary>
    private const float LowestArc = 4, HighestArc = 5;

    private Vector2 _start, _previousPointer, _pointerBefore;
    private Vector3 _velocityPerSpeed, _velocityPerDistance;
    private float _spin;
    private Transform _camera = null!;

    public SceneObject? Throwable { get; private set; }

    /// <summary>What the finger is on.</summary>
    public Vector3 TargetPoint { get; private set; }

    public void UpdateAim(Vector2 pointer, Camera camera, CombatController scene, CombatModel model)
    {
        _camera = camera.Transform;
        var place = PlaceUnder(pointer);
        if (Throwable == null)
            (Throwable, _start) = (Create(scene, model, place), pointer);
        TargetPoint = scene.FindThrowTarget(camera.RayThrough(pointer));
        if (_pointerBefore != Vector2.Zero)
        {
            var delta = MathF.Max(camera.World.Clock.Delta, 0.001f);
            EstimateThrow(place - PlaceUnder(_previousPointer), delta);
            EstimateSpin(pointer - _previousPointer, _previousPointer - _pointerBefore, delta);
            Throwable.Transform.Position = place;
            Throwable.Transform.Rotation *= Angles.ToRotation(0, 0, GetSpin() * delta * 180 / MathF.PI);
        }

        (_pointerBefore, _previousPointer) = (_previousPointer, pointer);

        // One metre ahead of the eye.
        Vector3 PlaceUnder(Vector2 pixel) => _camera.Position + camera.RayThrough(pixel).Direction;
    }

    /// <summary>Where it goes off if the finger lifts now.</summary>
    public Vector3? FindTarget() => Throwable.Alive()?.Get<ThrowableController>() is { } held
        ? held.FindTarget(GetVelocity(held), GetSpin(), SpinDecayTime, TargetPoint.Y)
        : null;

    public void Throw()
    {
        if (Throwable.Alive()?.Get<ThrowableController>() is { } held)
            held.Throw(GetVelocity(held), GetSpin(), SpinDecayTime);
        Throwable = null;
    }

    public void Cancel()
    {
        Throwable.Alive()?.Get<ThrowableController>()!.Cancel();
        Throwable = null;
    }

    /// <summary>Always ahead, and the farther the stronger the swipe was; downwards it flies flat and fast.</summary>
    internal static Vector3 LimitVelocity(Vector3 swipe)
    {
        var x = Math.Clamp(swipe.X, -MaxThrowDirectionalVelocity, MaxThrowDirectionalVelocity);
        var y = Math.Clamp(swipe.Y, -MaxThrowDirectionalVelocity, MaxThrowDirectionalVelocity);
        return new Vector3(x, y, MathF.Max(MathF.Max(MinThrowForce, MathF.Abs(x)), MathF.Max(y, -1.5f * y)));
    }

    private SceneObject Create(CombatController scene, CombatModel model, Vector3 place)
    {
        var throwable = scene.World.Copy(CombatAssetHolder.Instance.Throwable!);
        throwable.Transform.Position = place;
        if (SpriteDefinitions.Instance.TryToGetObject3D(model.Throwable.Id, out var look))
            throwable.AddChild(look.Copy());
        var controller = throwable.Get<ThrowableController>()!;
        controller.Init(Ged.Instance.Get<Throwable>(model.Throwable.Id).DetonationSeconds, scene, model);
        scene.RegisterThrowable(controller);
        (_previousPointer, _pointerBefore, _velocityPerSpeed, _velocityPerDistance, _spin) = default((Vector2, Vector2, Vector3, Vector3, float));
        return throwable;
    }

    private void EstimateThrow(Vector3 way, float delta)
    {
        var speed = way / delta * SpeedShare;
        _velocityPerSpeed = new Vector3(
            Smooth.Approach(_velocityPerSpeed.X, speed.X, SpeedFollow, delta),
            Smooth.Approach(_velocityPerSpeed.Y, speed.Y, SpeedFollow, delta),
            Smooth.Approach(_velocityPerSpeed.Z, speed.Z, SpeedFollow, delta));

        // A finger that turns back takes its swing with it.
        var distance = _velocityPerDistance + way * 10;
        float decay = _velocityPerDistance.Length() > distance.Length() ? 20 : 2;
        _velocityPerDistance = distance * MathF.Max(1 - decay * delta, 0);
    }

    /// <summary>Grows as long as the finger goes round the same way.</summary>
    private void EstimateSpin(Vector2 way, Vector2 wayBefore, float delta)
    {
        var most = MaxSpin * delta;
        var spin = Math.Clamp(_spin + Math.Clamp(way.Y * wayBefore.X - way.X * wayBefore.Y, -most, most), -MaxSpin, MaxSpin);
        _spin = MathF.Abs(_spin) >= MathF.Abs(spin) ? spin * (1 - 2 * delta) : spin;
    }

    private float GetSpin() => MathF.Abs(_spin) <= SpinThreshold ? 0 : MathF.CopySign(MathF.Abs(_spin) * 1.5f - 15, _spin);

    private Vector3 GetVelocity(ThrowableController held)
    {
        var swipe = _velocityPerDistance.Length() > _velocityPerSpeed.Length() ? _velocityPerDistance : _velocityPerSpeed;
        var velocity = Vector3.Transform(LimitVelocity(swipe), Angles.ToRotation(0, Angles.FromRotation(_camera.Rotation).Y));
        // A tap points at nothing but the button.
        return _previousPointer == _start
            ? velocity
            : held.AimAt(TargetPoint, velocity with { Y = Math.Clamp(velocity.Y, LowestArc, HighestArc) }, GetSpin(), SpinDecayTime);
    }
}
