namespace Ashmere.Client.Services;

using ObjectPool;

/// <summary>
/// Goes back to the pool by itself when its last particle is gone. Cameras that see what it hangs on see it, too: the same
/// muzzle flash serves fights and figures on a stage of their own.
/// </summary>
public sealed class PassingEffect : PoolableBehaviour
{
    public override void Restart()
    {
        if (Transform.Parent is { } bearer)
            Owner.MoveToLayer(bearer.Owner.Layer);
        PoolManager.RecycleInstance(Owner, ParticleSystemInstantiator.GetLifetime(Owner));
    }
}
