namespace Ashmere.Combat;

using ObjectPool;

/// <summary>A hat of the season. It leaves the head with its wearer's last breath.</summary>
public sealed class CombatEventHatView : PoolableBehaviour
{
    private const float CollisionDelay = 0.2f, MostPush = 5;

    private Body? _body;
    private List<Collider>? _colliders;
    private LooseParts _parts = null!;

    public void TogglePhysics(bool toggle)
    {
        // Who was recycled with his hat on has nothing left to drop.
        if (toggle && !Owner.Active)
            return;
        _body ??= Owner.GetBelow<Body>(includeInactive: true);
        _colliders ??= Owner.GetAllBelow<Collider>(includeInactive: true);
        _body?.Kinematic = !toggle;
        if (!toggle)
        {
            _colliders.ForEach(collider => collider.Enabled = false);
            return;
        }

        Transform.SetParent(null, keepWorld: true);
        _body?.AddImpulse(Vector3.UnitY * (Chance.Range(0, MostPush) * Clock.PhysicsStep));
        StartRoutine(CollideLater());
    }

    public override void Resurrect(bool newInstance)
    {
        TogglePhysics(false);
        if (newInstance)
            _parts = new LooseParts(Owner);
        else
            _parts.Restore();
    }

    /// <summary>It would push away the head that it leaves.</summary>
    private IEnumerator CollideLater()
    {
        yield return Wait.Seconds(CollisionDelay);
        _colliders!.ForEach(collider => collider.Enabled = true);
    }
}
