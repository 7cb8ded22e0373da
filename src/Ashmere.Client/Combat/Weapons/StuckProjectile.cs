namespace Ashmere.Combat;

using ObjectPool;

/// <summary>An arrow or a blade in whom it hit. It is seen once the one that flies has arrived.</summary>
public sealed class StuckProjectile : PoolableBehaviour
{
    private float _flight;

    /// <summary>Metres a second, as <see cref="VFXBulletTracer.TravelSpeed"/> of the one that flies.</summary>
    public required float TravelSpeed { get; set; }

    public required SceneObject Look { get; set; }

    public override void Restart()
    {
        Look.Active = false;
        _flight = System.Numerics.Vector3.Distance(Transform.Position, World.Use<DrawingService>().MainCamera?.Transform.Position ?? Transform.Position) / TravelSpeed;
    }

    protected override void OnFrame()
    {
        _flight -= World.Clock.Delta;
        if (_flight <= 0)
            Look.Active = true;
    }
}
