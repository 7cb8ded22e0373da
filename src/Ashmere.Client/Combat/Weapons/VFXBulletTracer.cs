/*
 * Flies a pooled streak in a straight line from where it stands to the point given to Init,
 * turning it on the way, and then returns it to the pool.
 */
namespace Ashmere.Combat;

using ObjectPool;

/// <summary>The streak of a shot. It is gone when it arrives.</summary>
public sealed class VFXBulletTracer : PoolableBehaviour
{
    private const float LongestFlight = 1.5f;

    private Vector3 _destination;

    /// <summary>Metres a second.</summary>
    public float TravelSpeed { get; set; } = 90;

    /// <summary>Degrees a second, head over heels.</summary>
    public float Spin { get; set; }

    public void Init(Vector3 travelDestination)
    {
        _destination = travelDestination;
        var way = travelDestination - Transform.Position;
        // Within a millimetre of the target there is no usable direction, so the old rotation
        // stays.
        if (way.LengthSquared() > 1e-6f)
            Transform.Rotation = Angles.Look(way);
    }

    protected override void OnFrame()
    {
        var way = _destination - Transform.Position;
        float left = way.Length(), step = TravelSpeed * World.Clock.Delta;
        // Ending within one step also keeps a zero distance out of the division below. At the
        // default speed, more than 270 m (90 * 1.5 * 2) ends it too.
        if (left <= step || left > TravelSpeed * LongestFlight * 2)
            PoolManager.RecycleInstance(Owner);
        else
            (Transform.Position, Transform.Rotation) = (Transform.Position + way * (step / left), Transform.Rotation * Angles.ToRotation(Spin * World.Clock.Delta, 0));
    }
}
